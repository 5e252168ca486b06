using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>Shows the rectangle of the spell. It keeps its length and becomes narrower.</summary>
public sealed class RectanglePrecastView : PrecastView
{
    protected override void Fit(Spell spell)
    {
        if (spell.Settings is not IUseRectangleCastTemplate settings)
            return;
        var rectangle = settings.RectanglePosition(spell);
        var size = new NVector2(rectangle.Width, rectangle.Height).ToWorldPosition(0);
        animateScale.StartScale = size with { y = 1 };
        animateScale.EndScale = new Vector3(size.x, 1, animateScale.EndScale.z);
        Transform.PlaceOn(rectangle);
    }
}
