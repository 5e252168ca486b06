using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>Starts at the shooter's exit point, keeps that height, and shows an effect where it hits.</summary>
public class MinionProjectileView : ProjectileView
{
    private const float DefaultHeight = 0.5f;

    [Authored] private SceneObject? OnHitEffectTemplate;

    /// <summary>The duration of the effect in seconds.</summary>
    [Authored] private float OnHitEffectDeactivationDelay;

    /// <summary>If true, the effect moves with its target.</summary>
    [Authored] private bool SyncOnHitWithTargetPosition = true;

    private Vector3 offset;
    private float? exitZ;
    private SceneObject? onHitEffect;
    private Creep? targetHit;

    public override float DeactivationDelay =>
        base.DeactivationDelay + (OnHitEffectTemplate != null ? OnHitEffectDeactivationDelay : 0);

    public override void OnViewEvent(ViewEvent viewEvent)
    {
        base.OnViewEvent(viewEvent);
        if (viewEvent.Type != ViewEventType.ProjectileHit || OnHitEffectTemplate == null
            || (targetHit = viewEvent.Data as Creep) == null)
        {
            return;
        }
        var place = targetHit is WizardCreep ? Transform.Position : AtTarget;
        onHitEffect = InstantiateViewEffect(OnHitEffectTemplate, OnHitEffectDeactivationDelay, place);
        onHitEffect.Transform.Forward = Transform.Forward;
    }

    public override void PreloadDependencies(BattleResourcesLoader loader)
    {
        base.PreloadDependencies(loader);
        loader.LoadVfx(OnHitEffectTemplate);
    }

    /// <summary>A point on the path of the projectile at the displayed position of the target.</summary>
    private Vector3 AtTarget => Transform.Position with
    {
        x = ViewController?.GetMinionView(targetHit)?.Transform.Position.x ?? targetHit!.InterpolatedPosition().x,
    };

    protected virtual Vector3 GetTargetPosition(float height) =>
        TargetView?.BodyCenterPosition ?? Projectile.TargetPosition.ToWorldPosition(height);

    protected override void OnViewActivated()
    {
        base.OnViewActivated();
        onHitEffect = null;
        targetHit = null;
        var exit = ExitPoint;
        offset = exit - Projectile.InterpolatedPosition() ?? Vector3.Up * DefaultHeight;
        exitZ = exit?.z;
        // Units shoot along their lane, but the projectile of a spell can fly in any direction.
        Transform.Forward = Projectile is MinionProjectile
            ? Projectile.Forward.ToWorldPosition(0)
            : Projectile.TargetPosition.ToWorldPosition(0) - Projectile.Position.ToWorldPosition(0);
        SyncPosition();
    }

    protected override void OnFirstUpdateView()
    {
        base.OnFirstUpdateView();
        if (Projectile.Parent is WizardCreep wizard)
            AudioEvents.WizardBasicAttack.Post(wizard.WizardType, SceneObject);
    }

    protected override void DeadUpdate(float dT)
    {
        base.DeadUpdate(dT);
        // After its duration the effect may already be in use elsewhere.
        if (TimeSinceDeath + 2 * dT >= OnHitEffectDeactivationDelay)
            onHitEffect = null;
        if (SyncOnHitWithTargetPosition && onHitEffect.Alive()
            && targetHit is { IsActive: true, IsBuilding: false, IsWizardly: false })
        {
            onHitEffect.Transform.Position = AtTarget;
        }
    }

    protected override void SyncPosition()
    {
        var position = Projectile.InterpolatedPosition() + offset;
        Transform.LocalPosition = position with { x = StopAtVictim(position.x), z = exitZ ?? position.z };
    }
}
