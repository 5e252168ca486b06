namespace Gloamcraft.Battle;

/// <summary>Its target leaps at the nearest enemy and strikes everyone where it lands.</summary>
public partial class JumpSpell : Spell<JumpSpellSettings>, ILinkedSpell
{
    public enum CurrentFlyPhase
    {
        FlyUp = 0,
        FlyingKick = 1,
    }

    private NVector2 startPosition;
    private NVector2 punchTargetPosition;
    private NFloat flightProgress;
    private NLazy<NFloat> lastFlightProgress;
    private Predicate<Creep>? canBeHit;

    public CurrentFlyPhase CurrentPhase { get; private set; }
    public NVector2 PunchTargetPosition => punchTargetPosition;

    /// <summary>1 on landing.</summary>
    public NFloat FlightProgress => flightProgress;

    public NFloat LastPositionCircleRadius => SpellRadius;

    public List<NVector2>? LinkedPositions =>
        SingleTarget is { } jumper ? new() { jumper.Position, CalculatePunchTargetPosition(jumper) } : null;

    /// <summary>Whom a landing at this moment would strike.</summary>
    public List<Creep> AffectedCreeps => SingleTarget is { } jumper
        ? controller!.FindCreepsInLane(
            jumper.Position, SpellRadius, CreepOwnerUtil.ToMask(CreepOwnerUtil.GetOpposite(Owner), true), null,
            canBeHit ??= creep => !creep.IsSpellImmuneForSide(Owner))
        : new();

    public NFloat InterpolatedFlightProgress(NFloat interpolation) => MathNFloat.Lerp(
        lastFlightProgress.IsAssigned ? lastFlightProgress.Value : flightProgress, flightProgress, interpolation);

    public override void SaveInterpolatedValues()
    {
        base.SaveInterpolatedValues();
        lastFlightProgress = flightProgress;
    }

    protected override void OnFirstAct()
    {
        base.OnFirstAct();
        flightProgress = NFloat.Zero;
        CurrentPhase = CurrentFlyPhase.FlyUp;
        if (SingleTarget is { } jumper)
            CalculatePunchTargetPosition(jumper);
        else
            Deactivate();
    }

    protected override void OnEveryAct(NFloat dT)
    {
        if (SingleTarget is not { } jumper)
        {
            Deactivate();
            return;
        }
        if (CurrentPhase == CurrentFlyPhase.FlyUp)
        {
            if (TimeSinceInitialization <= (NFloat)Settings.LiftTime + Settings.DurationSettings!.PreparationTime)
                return;
            CurrentPhase = CurrentFlyPhase.FlyingKick;
        }
        flightProgress += dT * Settings.FlySpeed;
        jumper.Position = NVector2.Lerp(startPosition, punchTargetPosition, flightProgress);
        if (flightProgress < NFloat.One)
            return;
        DealDamageAndStunEnemies();
        jumper.Position = punchTargetPosition;
        Deactivate();
    }

    private void DealDamageAndStunEnemies()
    {
        DealPrimaryDamage(AffectedCreeps);
        var hit = AffectedCreeps;
        for (var i = 0; i < hit.Count; i++)
            StunSpell.StunCreep(hit[i], StunCreepsOnSpellEndedDuration, this);
    }

    private NVector2 CalculatePunchTargetPosition(Creep jumper)
    {
        startPosition = jumper.Position;
        NFloat reach = Settings.MaxFlyDistance;
        punchTargetPosition = controller!.FindNearestCreepForSide(AffectedMask, startPosition) is { } enemy
            ? enemy.Position
            : startPosition + CreepOwnerUtil.BattlefieldForward(jumper.Owner) * reach;
        if (CannotHit(startPosition, punchTargetPosition))
            punchTargetPosition = startPosition + (punchTargetPosition - startPosition).normalized * reach;
        return punchTargetPosition;
    }

    private bool CannotHit(NVector2 start, NVector2 punchTarget) => (punchTarget - start).magnitude > Settings.MaxFlyDistance;
}

public partial class JumpSpellSettings : SpellSettings<JumpSpell>, CannotCastOnStunnedUnits
{
    /// <summary>Seconds before the flight, after the preparation.</summary>
    public float LiftTime = 1.4f;

    /// <summary>Flights per second.</summary>
    public float FlySpeed;

    public float MaxFlyDistance = 2;
}
