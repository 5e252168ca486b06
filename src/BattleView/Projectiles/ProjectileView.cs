using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>Follows the interpolated position of a projectile. It ends when the battle ends.</summary>
public class ProjectileView : BattleObjectView
{
    [Authored] private string launchAudioEvent = "";

    public Projectile Projectile => (Projectile)Data!;

    protected CreepView? TargetView => ViewController?.GetCreepView(Projectile.TargetCreep);

    /// <summary>The point at which the shooter's projectiles start, or null if its view does not define one.</summary>
    protected Vector3? ExitPoint =>
        ViewController?.GetCreepView(Projectile.ParentCreep)?.ProjectileExitPoint.OrNull()?.Transform.Position;

    public override void OnBattleEnded(BattleEndArgs? args)
    {
        base.OnBattleEnded(args);
        if (!DeathAnimationStarted)
            Deactivate();
    }

    protected override void OnFirstUpdateView()
    {
        base.OnFirstUpdateView();
        AudioSystem.PostEvent(launchAudioEvent, SceneObject);
    }

    protected override void UpdateView(float dT) => SyncPosition();

    protected override void DeadUpdate(float dT) => SyncPosition();

    protected virtual void SyncPosition() => Transform.LocalPosition = Projectile.InterpolatedPosition();

    /// <summary>
    /// A shot is displayed from the tip of the weapon, which is ahead of its position in the simulation, and the simulation
    /// registers the hit only after the shot has passed its target. This limits the displayed position, so that the shot does
    /// not come out behind the target.
    /// </summary>
    protected float StopAtVictim(float x)
    {
        if (Projectile is not MinionProjectile shot || (shot.TargetCreep ?? shot.GetClosestTarget()) is not { } victim
            || (victim.Position.x - shot.StartPosition.x) * shot.ForwardX < NFloat.Zero)
        {
            return x;
        }
        var middle = victim.InterpolatedPosition().x;
        var radius = (float)victim.Settings!.SizeRadius;
        return shot.Forward.ToWorldPosition(0).x > 0 ? MathF.Min(x, middle - radius) : MathF.Max(x, middle + radius);
    }
}
