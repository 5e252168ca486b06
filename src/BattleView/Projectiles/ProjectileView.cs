using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>Follows a projectile between the ticks. When the battle ends, it ends too.</summary>
public class ProjectileView : BattleObjectView
{
    [Authored] private string launchAudioEvent = "";

    public Projectile Projectile => (Projectile)Data!;

    protected CreepView? TargetView => ViewController?.GetCreepView(Projectile.TargetCreep);

    /// <summary>Where the shooter's projectiles start, if it has a view that says so.</summary>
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
    /// A shot is drawn from the weapon's tip, ahead of where the simulation has it, and hits only once it has passed its victim.
    /// On the screen it shall not come out at the victim's back.
    /// </summary>
    protected float StopAtVictim(float x)
    {
        if (Projectile is not MinionProjectile shot || (shot.TargetCreep ?? shot.GetClosestTarget()) is not { } victim
            || (victim.Position.x - shot.StartPosition.x) * shot.ForwardX < NFloat.Zero)
        {
            return x;
        }
        var (middle, radius) = (victim.InterpolatedPosition().x, (float)victim.Settings!.SizeRadius);
        return shot.Forward.ToWorldPosition(0).x > 0 ? MathF.Min(x, middle - radius) : MathF.Max(x, middle + radius);
    }
}
