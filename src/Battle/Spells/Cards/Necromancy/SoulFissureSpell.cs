/*
 * Covers a rectangle at the cast position that spans the full height of the grid.
 * RecalculateTargets and Reaches both use RectangleArea, so a change to it affects both alike.
 */
namespace Gloamcraft.Battle;

/// <summary>A fissure across all lanes. It can push away the units that stand on it.</summary>
public partial class SoulFissureSpell : Spell<SoulFissureSpellSettings>
{
    public NRect RectangleArea => new(CastPosition.x, NFloat.Zero, Settings.Length, controller!.Grid.Height);

    public override NVector2 ViewPosition => new(CastPosition.x, NFloat.Zero);

    protected override void RecalculateTargets(List<Creep> list) =>
        controller!.FindCreepsInRect(RectangleArea, TargetMask, TargetRule, list);

    protected override bool Reaches(Creep creep, in Stand stand) => stand.IsInRect(RectangleArea);

    public override void FanOutCreeps()
    {
        // The push starts from the fissure's x in the creep's own lane, so the cast height has no
        // influence.
        for (var i = 0; i < targets.Count; i++)
            FanOutCreep(targets[i], new NVector2(CastPosition.x, targets[i].Lane), false);
    }
}

public partial class SoulFissureSpellSettings : SpellSettings<SoulFissureSpell>, IUseRectangleCastTemplate
{
    /// <summary>The width of the fissure.</summary>
    public float Length = 0.3f;

    public Rectangle2D RectanglePosition(Spell spell) => Rectangle2D.VerticalEntireScreenHeight(spell, Length);
}
