/*
 * Moves step by step and resolves its own hit. The first update sets TargetLocation without
 * moving. In later ones OnAct calls UpdatePositions, which adds up the distance and ends the
 * flight at maxDistance, and then CheckArrival, which asks TargetHit for a creep. A hit goes
 * through OnArrived, where the parent creep applies the damage, and deactivates the projectile.
 */
namespace Gloamcraft.Battle;

/// <summary>
/// The projectile of a ranged unit. It flies along its lane and hits the first enemy in its path, or the enemy wizard.
/// </summary>
public partial class MinionProjectile : Projectile
{
    public NFloat Damage;
    private readonly NFloat maxDistance;
    private NFloat totalDistance;
    private NFloat lastTotalDistance;

    public MinionProjectile(Creep? shooter, string? projectileName, NFloat damage, NFloat maxDistance)
        : base(shooter, StartOf(shooter), projectileName)
    {
        Damage = damage;
        this.maxDistance = maxDistance;
    }

    private static NVector2 StartOf(Creep? shooter) => shooter == null
        ? NVector2.zero
        : shooter.Position + shooter.Forward * shooter.Settings!.AttackSettings!.ProjectileOffset;

    /// <summary>
    /// Read from the parent creep on each move, so a change of its settings also affects
    /// projectiles in flight.
    /// </summary>
    public virtual NFloat Speed => ParentCreep!.Settings!.AttackSettings!.ProjectileFlySpeed;

    public NFloat TotalDistanceTraveled => totalDistance;

    public float TotalDistanceTravelInterpolated => (float)lastTotalDistance
        + (float)(totalDistance - lastTotalDistance) * controller!.Simulator.HostServices.Host.Interpolation;

    public Creep? GetClosestTarget()
    {
        var enemy = CreepOwnerUtil.GetOpposite(Owner);
        return controller!.FindNearestCreepInLane(enemy, Lane, Position) ?? controller.GetWizard(enemy);
    }

    public override void SaveInterpolatedValues()
    {
        base.SaveInterpolatedValues();
        lastTotalDistance = totalDistance;
    }

    protected override void OnFirstAct()
    {
        base.OnFirstAct();
        TargetLocation = new NVector2(Position.x + ForwardX * maxDistance, Position.Lane);
    }

    protected override void OnAct(NFloat dT)
    {
        // Act adds dT only after OnAct, so the time is still zero in the first update and the
        // projectile spends that tick at its start.
        if (TimeSinceInitialization == NFloat.Zero)
            return;
        UpdatePositions(dT);
        CheckArrival();
    }

    protected virtual void UpdatePositions(NFloat dT)
    {
        var step = ForwardX * Speed * dT;
        Position.x += step;
        totalDistance += MathNFloat.Abs(step);
        // The position is not cut back to the limit: with maxDistance 1 and steps of 0.375, the
        // flight ends after three steps at 1.125.
        if (totalDistance >= maxDistance)
            Deactivate();
    }

    /// <summary>Also checked in the last tick of the flight.</summary>
    protected virtual void CheckArrival()
    {
        var hit = TargetHit();
        if (hit == null)
            return;
        // Must be set before OnArrived, which reads it to apply the damage.
        TargetCreep = hit;
        EventHappened(ViewEventType.ProjectileHit, hit);
        OnArrived();
        Deactivate();
    }

    protected virtual void OnArrived()
    {
        EventHappened(ViewEventType.ProjectileArrived, TargetCreep);
        ParentCreep!.ApplyDamageFromAttack(TargetCreep!, Damage, this);
        ParentCreep.EventHappened(ViewEventType.ProjectileArrived, this);
    }

    public Creep? TargetHit()
    {
        // A passed minion takes precedence over the wizard. The wizard's lane is not compared, so
        // it can be hit from any lane.
        if (GetHitMinion() is { } minion)
            return minion;
        var wizard = controller!.GetWizard(CreepOwnerUtil.GetOpposite(Owner));
        return wizard != null && HasPassed(wizard) ? wizard : null;
    }

    /// <summary>Of the enemies that the projectile has passed, the one nearest to the shooter's own wizard.</summary>
    public Creep? GetHitMinion()
    {
        Creep? best = null;
        var bestDistance = NFloat.MaxValue;
        var shooter = ParentCreep;
        var creeps = controller!.AllCreeps;
        for (var i = 0; i < creeps.Count; i++)
        {
            var creep = creeps[i];
            if (creep.Owner == Owner || creep.Lane != Lane || creep is WizardCreep)
                continue;
            // Without a shooter, the target check is skipped and having been passed is enough.
            if (shooter != null && !shooter.IsValidAttackTarget(creep) || !HasPassed(creep))
                continue;
            var distance = creep.EnemyWizardDistance;
            if (distance >= bestDistance)
                continue;
            best = creep;
            // A later creep must be nearer by more than PositionRounding to replace this one.
            // Among creeps at almost the same distance, the order of AllCreeps therefore decides.
            bestDistance = distance - Creep.PositionRounding;
        }
        return best;
    }

    /// <summary>
    /// Tests the whole path since StartPosition, not just the last step, so a large step cannot
    /// jump over a creep. With start 0 and position 3, a creep at 1 counts even if it got there
    /// after the projectile went by.
    /// </summary>
    private bool HasPassed(Creep creep) => NVector2Util.IsBetweenOnXAxis(creep.Position, StartPosition, Position);
}
