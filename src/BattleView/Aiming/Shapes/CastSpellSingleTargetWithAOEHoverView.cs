using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>Shows a circle around the unit under the pointer. The circle grows again for each new unit.</summary>
public sealed class CastSpellSingleTargetWithAOEHoverView : CastSpellView
{
    [Authored(Required = true)] private SceneObject aoeCircle;
    [Authored] private float aoeExpandingDuraion = 0.2f;

    private Creep? previousCreep;
    private float passedTime;

    protected override void OnUpdate(Spell spell, float dT)
    {
        base.OnUpdate(spell, dT);
        var target = spell.SingleTarget;
        passedTime = target == previousCreep ? passedTime + dT : 0;
        previousCreep = target;
        aoeCircle.Active = target != null;
        if (target == null)
            return;
        aoeCircle.Transform.Position = target.Position.ToWorldPosition(0);
        var grown = EasingFunctions.EaseOutCubic(Scalar.Clamp01(passedTime / aoeExpandingDuraion));
        Markers.SetRadius(Marker, (float)spell.SpellRadius * grown);
    }
}
