using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

// Effects of weight: attackers step forward, particles fly off the units that they hit, and heavy units shake the ground.
public partial class MinionView
{
    private const float SmallestBody = 0.13f, BodyPerShadow = 0.25f, HeavyFrom = 0.42f;

    /// <summary>
    /// The length of the step towards the enemy, and its duration before and after the hit as shares of the attack.
    /// </summary>
    private const float Step = 0.17f, StepBefore = 0.16f, StepAfter = 0.3f;

    /// <summary>From this strength on, a hit pauses both units and raises dust.</summary>
    private const float HardHit = 0.55f;

    private const float ChipsSeconds = 1.2f, LandingSeconds = 1.5f, LandingShake = 0.06f, HitShake = 0.018f;

    /// <summary>The age in seconds up to which a unit counts as just summoned. Its view normally appears within 50 ms.</summary>
    private const float JustSummoned = 0.3f;

    /// <summary>When a heavy unit lands, lighter units within this distance hop. The nearest ones hop highest.</summary>
    private const float HopReach = 2.4f, HighestHop = 0.22f;

    private readonly HitReaction weight = new();

    /// <summary>The particles after a strong hit and at the death of the unit, for example bones, leaves or stones.</summary>
    [Authored] private SceneObject? chips;

    public float BodyRadius =>
        (SmallestBody + BodyPerShadow * (stand.OrNull()?.Transform.LocalScale.x ?? 1)) * LaneScaleFactor;

    public bool IsHeavy => BodyRadius >= HeavyFrom * LaneScaleFactor;

    /// <summary>True while the unit's movement and animation are paused.</summary>
    public bool IsHalted => weight.IsHalted;

    protected override Vector3 Jolt => SideForward * (AttackStep() - weight.Push) + new Vector3(0, weight.Lift, 0);

    /// <summary>For a melee attack the effect is shown between the two bodies and not on the chest.</summary>
    protected override Vector3 AttackEffectPosition(CreepView attacker) => attacker is MinionView { Creep.IsRanged: false }
        ? Vector3.Lerp(BodyCenterPosition, attacker.BodyCenterPosition, 0.4f) + new Vector3(0, 0.1f, -0.15f)
        : base.AttackEffectPosition(attacker);

    private void ReactToHit(HealthChangeEvent change, Creep source)
    {
        var share = -(float)change.HealthChange / (float)Creep!.MaxHealth;
        var striker = source.IsWizardly || source.IsBuilding ? null : ViewController?.GetMinionView(source);
        var mass = striker == null ? 1 : striker.BodyRadius / BodyRadius;
        var force = Scalar.Clamp01((0.25f + share * 2.2f) * mass * (source.IsRanged ? 0.5f : 1));
        var isHard = !source.IsRanged && (force >= HardHit || striker is { IsHeavy: true });
        weight.Take(force, isHard, fatal: !Creep.IsActive);
        if (!isHard)
            return;
        striker?.weight.PauseAfterOwnHit();
        if (striker is { IsHeavy: true })
            BattleCameraController.StartShake(HitShake);
        VFXPool.Instance.Show(chips, ChipsSeconds, Transform.Position);
    }

    /// <summary>
    /// Only for a new unit. After a reconnect, for example, units that were summoned long before already stand on the ground.
    /// </summary>
    private void BeginToFall()
    {
        if (IsHeavy && !IsPreview && SpawnVFX.Alive() && (float)Creep!.TimeSinceInitialization < JustSummoned)
            weight.Fall();
    }

    private void UpdateWeight(float dT)
    {
        if (weight.Update(dT))
            Land();
    }

    private void Land()
    {
        BattleCameraController.StartShake(LandingShake);
        VFXPool.Instance.Show(UnitEffects.Landing, LandingSeconds, Transform.Position with { y = 0 });
        ViewController?.ShakeGround(this);
    }

    /// <summary>Called when a heavy unit has landed at this distance.</summary>
    internal void ReactToLanding(float distance)
    {
        if (!IsHeavy && distance < HopReach)
            weight.Hop(HighestHop * (1 - distance / HopReach));
    }

    private float AttackStep()
    {
        if (Creep is not { IsActive: true, IsRanged: false, CurrentAction: AttackCreepAction } fighter)
            return 0;
        var since = fighter.InterpolatedAttackProgress() - (float)fighter.UpswingPercent;
        return Step * MathF.Max(0, since < 0 ? 1 + since / StepBefore : 1 - since / StepAfter);
    }
}
