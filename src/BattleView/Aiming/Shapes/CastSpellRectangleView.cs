using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>
/// Shows the rectangle defined by the card's settings. After the card is released, the rectangle shrinks to a line and
/// disappears.
/// </summary>
public class CastSpellRectangleView : CastSpellView
{
    private const float Narrowest = 0.2f;

    [Authored] private float destroyTime = 1.3f;

    private Vector2 spellScale;
    private float? animationTime;

    protected override void StartPrecastAnimation(Spell scheduled)
    {
        base.StartPrecastAnimation(scheduled);
        animationTime = 0;
        spellScale = SizeOf(scheduled);
    }

    protected override void OnUpdate(Spell spell, float dT)
    {
        Transform.PlaceOn(RectangleOf(spell));
        // The rectangle of a card for one target is empty until the pointer has reached a unit.
        if (animationTime == null)
            spellScale = SizeOf(spell);
        if ((animationTime += dT) > destroyTime)
            SceneObject.Destroy();
        var height = Scalar.Lerp(spellScale.y, Narrowest, animationTime / destroyTime ?? 0);
        Markers.SetSize(Marker, MathF.Max(spellScale.x, Narrowest), MathF.Max(height, Narrowest));
    }

    private static Rectangle2D RectangleOf(Spell spell) => ((IUseRectangleCastTemplate)spell.Settings!).RectanglePosition(spell);

    private static Vector2 SizeOf(Spell spell)
    {
        var rectangle = RectangleOf(spell);
        return new Vector2((float)rectangle.Width, (float)rectangle.Height);
    }
}
