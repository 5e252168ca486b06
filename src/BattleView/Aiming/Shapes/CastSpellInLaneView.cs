using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>
/// Shows an area along a lane. It consists of two end pieces and a middle piece that is stretched to the range of the spell.
/// </summary>
public class CastSpellInLaneView : CastSpellView
{
    [Authored(Required = true)] private Transform rectLeft, rectRight, rectCenter;

    private bool isSized;

    protected virtual float LengthFor(Spell spell) => (float)spell.SpellRadius * 2;

    protected virtual Vector3 PlaceFor(Spell spell) => spell.CastPosition.ToWorldPosition(0);

    protected override void OnUpdate(Spell spell, float dT)
    {
        if (!isSized)
            Stretch(LengthFor(spell));
        Transform.Forward = Vector3.Right;
        Transform.Position = PlaceFor(spell);
    }

    private void Stretch(float length)
    {
        isSized = true;
        var left = rectLeft.LocalScale.x;
        var right = rectRight.LocalScale.x;
        var middle = length - left - right;
        rectCenter.LocalScale = rectCenter.LocalScale with { x = middle };
        rectLeft.LocalPosition = rectLeft.LocalPosition with { z = (middle + left) / 2 };
        rectRight.LocalPosition = rectRight.LocalPosition with { z = (middle + right) / -2 };
    }
}
