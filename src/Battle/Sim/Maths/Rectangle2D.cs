/*
 * Builds the areas of spells from the cast position, the position of the spell's own wizard or two
 * given points. The factories differ mainly in where Direction points, and so in which side of the
 * area becomes Width.
 */
namespace Gloamcraft.Battle;

/// <summary>
/// A rotated rectangle. <see cref="Width"/> is measured along the direction and <see cref="Height"/> across it. The direction
/// vector need not have length 1.
/// </summary>
public struct Rectangle2D
{
    public NFloat Width;
    public NFloat Height;
    public NVector2 Center;
    public NVector2 Direction;

    private Rectangle2D(NVector2 center, NVector2 direction, NFloat width, NFloat height)
    {
        Center = center;
        Direction = direction;
        Width = width;
        Height = height;
    }

    /// <summary>
    /// Direction points across the lanes, so the grid height becomes Width and the width parameter
    /// becomes Height.
    /// </summary>
    public static Rectangle2D VerticalEntireScreenHeight(Spell spell, NFloat width) =>
        new(spell.CastPosition, new NVector2(NFloat.Zero, NFloat.One), spell.Controller!.Grid.Height, width);

    public static Rectangle2D Horizontal(Spell spell, NFloat width, NFloat height) =>
        new(spell.CastPosition, new NVector2(NFloat.One, NFloat.Zero), width, height);

    public static Rectangle2D AxisAlignedRectange(Spell spell, NFloat width, NFloat height) => Horizontal(spell, width, height);

    public static Rectangle2D WizardToCastPositionRay(Spell spell, NFloat rayWidth, NFloat rayLength)
    {
        var wizard = spell.MyWizardPosition;
        var direction = FromWizard(spell);
        // The centre is the midpoint of the ray: for a wizard at x -4, direction x 1 and rayLength
        // 6 it is 0.5 * (-4 + 2) = -1.
        return new Rectangle2D(NFloat.Half * (wizard + (wizard + direction * rayLength)), direction, rayLength, rayWidth);
    }

    public static Rectangle2D NormalFromWizardToCastPosition(Spell spell, NFloat width, NFloat height)
    {
        var direction = FromWizard(spell);
        return new Rectangle2D(spell.CastPosition, new NVector2(-direction.y, direction.x), width, height);
    }

    /// <summary>
    /// The magnitude counts x only: from x -2 to x 4, Width is 6 and the centre is at 1.
    /// </summary>
    public static Rectangle2D RectangleFromTo(NVector2 from, NVector2 to, NFloat height, CreepOwner owner) =>
        new(NFloat.Half * (to + from), to - from, (to - from).magnitude, height);

    /// <summary>
    /// The length counts x only, so x becomes 1 or -1. If both x are within epsilon of each other,
    /// the result is NVector2.zero.
    /// </summary>
    private static NVector2 FromWizard(Spell spell) => (spell.CastPosition - spell.MyWizardPosition).normalized;
}
