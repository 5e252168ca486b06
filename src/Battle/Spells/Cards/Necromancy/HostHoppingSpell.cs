namespace Gloamcraft.Battle;

/// <summary>Affects one creep, and flies to the nearest other creep when that one dies.</summary>
public partial class HostHoppingSpell : Spell<HostHoppingSpellSettings>
{
    public const string LeftBody = "LeftBody";
    public static readonly int LeftBodyId = StateNames.Hash(LeftBody);

    [Streamed] private NFloat outOfBodyTimer;
    [Streamed] private SpellProjectile? outOfBodyProjectile;

    /// <summary>The number of creeps affected so far.</summary>
    [Streamed] private int jumpNumber;

    [Streamed] private bool movingFromWizard = true;
    private NVector2 lastPosition;

    public SpellProjectile? OutOfBodyProjectile => outOfBodyProjectile;

    public bool MovingFromWizard => movingFromWizard;

    /// <summary>
    /// The same position as <see cref="ProjectilePosition"/> for views, which must not change the stored last position.
    /// </summary>
    public NVector2 ShownPosition => outOfBodyProjectile?.Position ?? SingleTarget?.Position ?? lastPosition;

    public bool IsOutOfBody => outOfBodyProjectile != null;

    public bool NoMoreJumps => Settings.MaxNumberOfVictims >= 1 && jumpNumber >= Settings.MaxNumberOfVictims;

    /// <summary>
    /// The position of the projectile or of the affected creep, or else the last known position. Reading it updates that last
    /// known position.
    /// </summary>
    public NVector2 ProjectilePosition
    {
        get
        {
            if (outOfBodyProjectile != null)
                lastPosition = outOfBodyProjectile.Position;
            else if (SingleTarget is { } host)
                lastPosition = host.Position;
            return lastPosition;
        }
    }

    protected override void OnFirstAct()
    {
        base.OnFirstAct();
        if (Settings.StartFromWizard)
        {
            CreateNewProjectile(GetWizardPosition(Owner));
            targets.Clear();
            movingFromWizard = true;
            return;
        }
        lastPosition = CastPosition;
        if (SingleTarget is { } host)
            OnNewTargetReached(host);
        jumpNumber++;
        movingFromWizard = false;
    }

    protected override void OnEveryAct(NFloat dT)
    {
        base.OnEveryAct(dT);
        if (outOfBodyProjectile != null && !movingFromWizard)
        {
            outOfBodyTimer -= dT;
            if (outOfBodyTimer <= NFloat.Zero || NoMoreJumps)
                Deactivate();
        }
        else if (SingleTarget is { IsActive: false } host)
        {
            EventHappened(ViewEventType.UnitDied, null);
            CreateNewProjectile(host.Position);
            targets.Clear();
            EventHappened(LeftBody, null);
        }
    }

    public override NVector2 MoveProjectile(SpellProjectile projectile, NFloat dT)
    {
        AssingNewTargetIfNeeded(projectile);
        if (projectile.TargetCreep == null)
            projectile.TargetLocation = EnemyWizardPosition;
        return movingFromWizard ? MoveProjectile(projectile, dT, Settings.FromWizardSpeed) : base.MoveProjectile(projectile, dT);
    }

    public override void OnProjectileArrived(SpellProjectile projectile)
    {
        movingFromWizard = false;
        if (projectile.TargetCreep is not { } host)
        {
            Deactivate();
            return;
        }
        if (Settings.ShouldRefreshDurationWhenTargetDies)
            RefreshDuration();
        jumpNumber++;
        targets.Add(host);
        projectile.Deactivate();
        outOfBodyProjectile = null;
        OnNewTargetReached(host);
    }

    protected virtual Creep? RecalculateNewTarget(SpellProjectile projectile) => controller!.FindNearestCreepForSide(
        AffectedMask, ProjectilePosition, null, creep => !creep.IsSpellImmuneForSide(Owner));

    protected virtual void OnNewTargetReached(Creep target) => EventHappened(ViewEventType.TargetReached, target);

    private void AssingNewTargetIfNeeded(SpellProjectile projectile)
    {
        if (projectile.TargetCreep is not { IsActive: true })
            projectile.TargetCreep = RecalculateNewTarget(projectile);
    }

    private void CreateNewProjectile(NVector2 position)
    {
        if (outOfBodyProjectile != null)
            EngineLog.Error("Projectile already exists?!");
        outOfBodyProjectile = CreateProjectile(position, SingleTarget!, null);
        outOfBodyTimer = Settings.OutOfBodyDuration;
    }
}
