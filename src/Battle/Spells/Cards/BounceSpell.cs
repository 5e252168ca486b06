namespace Gloamcraft.Battle;

/// <summary>A spell that flies from target to target.</summary>
public partial class BounceSpell : Spell<BounceSpellSettings>
{
    private int currentTargetIndex;
    private NLazy<NFloat> initialDistance;

    public Creep? CurrentTarget => currentTargetIndex < targets.Count ? targets[currentTargetIndex] : null;

    /// <summary>The distance to the current target when the spell started to approach it.</summary>
    public NFloat InitialDistance => initialDistance.Value;

    /// <summary>The completed share of the way to the current target, from 0 to 1.</summary>
    public override NFloat CurrentProgress => CurrentTarget == null || InitialDistance == NFloat.Zero
        ? NFloat.Zero
        : NFloat.One - DistanceToTarget / InitialDistance;

    public override NVector2 ViewPosition => IsFirstActDone ? Position : base.ViewPosition;

    private bool TargetIsReached => CurrentTarget is not { } target || target.Position.Approximately(Position);

    // Only x is measured, because the distance between different lanes is not defined.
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

    /// <summary>Called when the current target has died. The spell still flies to the position of its death.</summary>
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

    /// <summary>The factor on the damage after each hit.</summary>
    public float multiplier;

    public int MaxTargetCount => maxTargetCount;
    public NFloat Multiplier => multiplier;
}
