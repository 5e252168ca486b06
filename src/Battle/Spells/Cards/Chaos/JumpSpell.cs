/*
 * Moves its target along a straight line to a landing point and strikes there. The first act fixes
 * both ends of the line. Each later act waits in FlyUp until the lift is over, then advances
 * flightProgress and places the jumper between the two ends. At a progress of 1 the enemies around
 * it are damaged and stunned, and the spell deactivates.
 */
namespace Gloamcraft.Battle;

/// <summary>The target jumps to the nearest enemy and hits all enemies where it lands.</summary>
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

    /// <summary>Reaches 1 on landing.</summary>
    public NFloat FlightProgress => flightProgress;

    public NFloat LastPositionCircleRadius => SpellRadius;

    public List<NVector2>? LinkedPositions =>
        SingleTarget is { } jumper ? new() { jumper.Position, CalculatePunchTargetPosition(jumper) } : null;

    /// <summary>The creeps that would be hit if the target landed now.</summary>
    public List<Creep> AffectedCreeps => SingleTarget is { } jumper
        ? controller!.FindCreepsInLane(
            jumper.Position, SpellRadius, CreepOwnerUtil.ToMask(CreepOwnerUtil.GetOpposite(Owner), true), null,
            canBeHit ??= creep => !creep.IsSpellImmuneForSide(Owner))
        : new();

    /// <summary>
    /// Until a value has been saved, the current progress serves as both ends, so nothing is
    /// interpolated. With 0.2 saved, 0.4 now and an interpolation of 0.5, the result is 0.3.
    /// </summary>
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
            // The clock starts with the spell, so the preparation is added to the lift: 0.5 and
            // 1.4 seconds hold the jumper back until 1.9. The act that passes this limit already
            // moves it.
            if (TimeSinceInitialization <= (NFloat)Settings.LiftTime + Settings.DurationSettings!.PreparationTime)
                return;
            CurrentPhase = CurrentFlyPhase.FlyingKick;
        }
        // Progress is a share of the way, not a distance, so short and long jumps take equally
        // long. A FlySpeed of 2 and a dT of 0.1 add 0.2 per act.
        flightProgress += dT * Settings.FlySpeed;
        jumper.Position = NVector2.Lerp(startPosition, punchTargetPosition, flightProgress);
        if (flightProgress < NFloat.One)
            return;
        DealDamageAndStunEnemies();
        // Sets the exact landing point, since the last step can carry flightProgress beyond 1.
        jumper.Position = punchTargetPosition;
        Deactivate();
    }

    private void DealDamageAndStunEnemies()
    {
        DealPrimaryDamage(AffectedCreeps);
        // The creeps are searched again, so the stun goes to those found after the damage has been
        // dealt.
        var hit = AffectedCreeps;
        for (var i = 0; i < hit.Count; i++)
            StunSpell.StunCreep(hit[i], StunCreepsOnSpellEndedDuration, this);
    }

    /// <summary>
    /// Stores both ends of the flight as well as returning the landing point. Without an enemy, the
    /// jump goes the full reach forward from the jumper's side.
    /// </summary>
    private NVector2 CalculatePunchTargetPosition(Creep jumper)
    {
        startPosition = jumper.Position;
        NFloat reach = Settings.MaxFlyDistance;
        punchTargetPosition = controller!.FindNearestCreepForSide(AffectedMask, startPosition) is { } enemy
            ? enemy.Position
            : startPosition + CreepOwnerUtil.BattlefieldForward(jumper.Owner) * reach;
        // An enemy that is too far away still sets the direction: with a reach of 2 and an enemy
        // at distance 5, the jumper lands 2 units along the way.
        if (CannotHit(startPosition, punchTargetPosition))
            punchTargetPosition = startPosition + (punchTargetPosition - startPosition).normalized * reach;
        return punchTargetPosition;
    }

    private bool CannotHit(NVector2 start, NVector2 punchTarget) => (punchTarget - start).magnitude > Settings.MaxFlyDistance;
}

public partial class JumpSpellSettings : SpellSettings<JumpSpell>, CannotCastOnStunnedUnits
{
    /// <summary>The time in seconds between the preparation and the jump.</summary>
    public float LiftTime = 1.4f;

    /// <summary>The jump takes 1 / FlySpeed seconds.</summary>
    public float FlySpeed;

    public float MaxFlyDistance = 2;
}
