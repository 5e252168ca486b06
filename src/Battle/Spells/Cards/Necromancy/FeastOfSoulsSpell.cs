namespace Gloamcraft.Battle;

/// <summary>
/// During the preparation, each creep that dies near the target sends a soul to it. Each soul that arrives increases the
/// target's health and attack.
/// </summary>
public partial class FeastOfSoulsSpell : Spell<FeastOfSoulsSpellSettings>
{
    private static readonly NFloat LongestStep = 10;
    private static readonly NFloat SecondsToFullSpeed = 0.3f;

    [Streamed] public NFloat HealthIncrease;
    [Streamed] public NFloat AttackIncrease;

    protected override void OnFirstAct()
    {
        base.OnFirstAct();
        controller!.Subscribe(Creep.Died, OnEnemyCreepDied);
    }

    protected override void OnPreparationEnded()
    {
        base.OnPreparationEnded();
        StopCollecting();
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        StopCollecting();
    }

    protected override void OnModify(Creep creep)
    {
        base.OnModify(creep);
        creep.ModifyMaxHealth(StatModifier.AbsoluteIncrease(HealthIncrease));
        creep.ModifyAttackDamage(StatModifier.AbsoluteIncrease(AttackIncrease));
    }

    public override void OnProjectileArrived(SpellProjectile projectile)
    {
        base.OnProjectileArrived(projectile);
        BuffOriginalTarget();
    }

    /// <summary>Souls fly in a curve and become faster.</summary>
    public override NVector2 MoveProjectile(SpellProjectile projectile, NFloat dT, NFloat speed)
    {
        if ((SingleTarget ?? projectile.TargetCreep) is not { } target)
            return projectile.Position;
        var way = target.Position - projectile.Position;
        var age = projectile.TimeSinceInitialization;
        var ahead = MathNFloat.Min((NFloat)Settings.NormalSpeed * (NFloat.One + age * age) * dT, LongestStep);
        var aside = (NFloat)Settings.TangentSpeed * dT;
        var distance = way.magnitude;
        if (distance <= MathNFloat.Sqrt(ahead * ahead + aside * aside))
        {
            aside = NFloat.Zero;
            if (ahead > distance)
                return projectile.TargetPosition;
        }
        var step = way.normalized * ahead + new NVector2(-way.y, way.x).normalized * aside;
        return projectile.Position + NVector2.Lerp(NVector2.zero, step, age / SecondsToFullSpeed);
    }

    private void StopCollecting() => controller?.Unsubscribe(Creep.Died, OnEnemyCreepDied);

    private void OnEnemyCreepDied(EventArgs args)
    {
        var dead = ((Creep.CreepEventArg)args).Creep!;
        if (!AffectedMask.IsSet(dead) || SingleTarget is not { } target)
            return;
        if ((dead.Position - target.Position).magnitude > Settings.SpellRadius || dead.Type == UnitType.SkeletonSwordsman)
            return;
        EventHappened(ViewEventType.UnitDied, dead);
        controller!.Invoke(Settings.GhostDelay, () => ReleaseSoul(dead));
    }

    private void ReleaseSoul(Creep dead)
    {
        if (SingleTarget is { } target)
            CreateProjectile(dead.Position, target, null);
    }

    private void BuffOriginalTarget()
    {
        HealthIncrease += Settings.HealthIncrease;
        AttackIncrease += Settings.AttackIncrease;
    }
}

public partial class FeastOfSoulsSpellSettings : SpellSettings<FeastOfSoulsSpell>
{
    // In units per second: the speed towards the target and the speed across that direction.
    public float NormalSpeed;
    public float TangentSpeed;

    /// <summary>The time in seconds between a death and the appearance of its soul.</summary>
    public float GhostDelay = 0.5f;

    public override string BuffDescription(Spell spell, string rawText)
    {
        var feast = (FeastOfSoulsSpell)spell;
        return rawText.SwapPlaceholders(feast.AttackIncrease, feast.HealthIncrease);
    }
}
