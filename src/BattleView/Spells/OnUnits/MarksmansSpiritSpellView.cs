using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>While the effect is on a unit, the unit's projectiles start from it.</summary>
public sealed class MarksmansSpiritSpellView : SpellView
{
    [Authored(Required = true)] private SceneObject projectileOrigin;

    private CreepView? creepView;
    private SceneObject? oldProjectileExitPoint;

    public override void OnViewEvent(ViewEvent viewEvent)
    {
        base.OnViewEvent(viewEvent);
        if (viewEvent is { Type: ViewEventType.DamageUnit, Data: Creep hit } && hit.GetSceneObject() is { } target)
            AudioSystem.PostEvent("DIVINE_02_HIT", target);
    }

    public override void Deactivate()
    {
        creepView?.ProjectileExitPoint = oldProjectileExitPoint;
        creepView = null;
        oldProjectileExitPoint = null;
        base.Deactivate();
    }

    protected override void OnFirstUpdateView()
    {
        base.OnFirstUpdateView();
        if (DeathAnimationStarted || (creepView = TargetView) == null)
            return;
        oldProjectileExitPoint = creepView.ProjectileExitPoint;
        creepView.ProjectileExitPoint = projectileOrigin;
    }
}
