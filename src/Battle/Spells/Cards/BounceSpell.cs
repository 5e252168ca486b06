namespace Gloamcraft.Battle;

/// <summary>A spell that itself flies from target to target.</summary>
public partial class BounceSpell : Spell<BounceSpellSettings>
{
    private int currentTargetIndex;
    private NLazy<NFloat> initialDistance;

    public Creep? CurrentTarget => currentTargetIndex < targets.Count ? targets[currentTargetIndex] : null;

    /// <summary>From where the approach to the current target began.</summary>
    public NFloat InitialDistance => initialDistance.Value;

    /// <summary>Of the way to the current target.</summary>
    public override NFloat CurrentProgress => CurrentTarget == null || InitialDistance == NFloat.Zero
        ? NFloat.Zero
        : NFloat.One - DistanceToTarget / InitialDistance;

    public override NVector2 ViewPosition => IsFirstActDone ? Position : base.ViewPosition;

    private bool TargetIsReached => CurrentTarget is not { } target || target.Position.Approximately(Position);

    // Lanes don't count: between them there is no other measure of the way.
    private NFloat DistanceToTarget =>
        CurrentTarget is { } target ? MathNFloat.Abs(target.Position.x - Position.x) : NFloat.Zero;

    public override void SaveInterpolatedValues()
    {
        base.SaveInterpolatedValues();
        LastProgress = CurrentProgress;
    }

    protected override void OnEveryAct(NFloat dT)
    {
        if (CurrentTarget is not { } target)
        {
            Deactivate();
            return;
        }
        if (!target.IsActive)
            OnCurrentTargetNotAlive();
        if (!initialDistance.IsAssigned)
            RecalculateDistance();
        MoveTowardTarget(dT);
        if (!TargetIsReached)
            return;
        OnTargetReached();
        currentTargetIndex++;
        RecalculateDistance();
        LastProgress = CurrentProgress;
        EventHappened(ViewEventType.TargetReached, null);
    }

    protected virtual void OnTargetReached()
    {
    }

    /// <summary>The way goes on to where the target died.</summary>
    protected virtual void OnCurrentTargetNotAlive()
    {
    }

    private void RecalculateDistance() => initialDistance = DistanceToTarget;

    private void MoveTowardTarget(NFloat dT)
    {
        if (CurrentTarget is { } target)
            Position = NVector2.MoveTowards(Position, target.Position, Settings.ProjectileSpeed * dT);
    }
}

public partial class BounceSpellSettings : SpellSettings
{
    public int maxTargetCount;

    /// <summary>What is left of the damage after each hit.</summary>
    public float multiplier;

    public int MaxTargetCount => maxTargetCount;
    public NFloat Multiplier => multiplier;
}
