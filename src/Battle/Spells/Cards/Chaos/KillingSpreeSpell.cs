/*
 * Takes over the actions of its target and alternates dashes and attacks. The first act selects an
 * enemy, TryGetAction dashes to it and attacks, and each applied basic attack selects the next.
 * The last entry of secondaryTargets is the current enemy, while the whole list keeps earlier ones
 * from being selected again. The spell ends when no enemy is left or the list grows beyond
 * MaxTargets.
 */
namespace Gloamcraft.Battle;

/// <summary>The target dashes from enemy to enemy and hits each of them once.</summary>
public partial class KillingSpreeSpell : Spell<KillingSpreeSpellSettings>, ILinkedSpell
{
    private static readonly NFloat ReachBetweenBodies = 0.2f;

    /// <summary>The enemies selected so far, in order. An entry is null if there was no enemy to select.</summary>
    private readonly List<Creep?> secondaryTargets = new();

    /// <summary>
    /// The number of dashes started. While it is below the number of selected enemies, the next
    /// action is a dash, otherwise an attack.
    /// </summary>
    private int translateCount;
    private Predicate<Creep>? isAttackable;

    public List<NVector2>? LinkedPositions
    {
        get
        {
            if (targets.Count == 0)
                return null;
            var positions = new List<NVector2>();
            secondaryTargets.Clear();
            // Traces the route from creep to creep. The attacker's own position comes first, so a
            // MaxTargets of 4 gives at most 5 positions. The list is cleared before, as its
            // entries would be excluded from the search.
            for (var creep = SingleTarget; creep != null && positions.Count <= Settings.MaxTargets; creep = ChooseNearest(creep))
                positions.Add(creep.Position);
            return positions;
        }
    }

    /// <summary>
    /// The search starts at the given creep, but the spell's own target decides what is attackable,
    /// because the preview also passes enemies here.
    /// </summary>
    public Creep? FindNearestCreep(Creep? creep) => creep == null
        ? null
        : controller?.FindNearestCreepForSide(
            AffectedMask, creep.Position, SpellRadius, secondaryTargets!,
            isAttackable ??= other => SingleTarget is { } attacker && attacker.IsValidAttackTarget(other));

    /// <summary>A position in front of the other creep, so that the two bodies touch.</summary>
    public static NVector2 FindJumpSpot(Creep jumper, Creep jumpTarget) =>
        jumpTarget.Position - (jumpTarget.Position - jumper.Position).normalized * (jumper.Size + jumpTarget.Size);

    protected override void OnFirstAct()
    {
        base.OnFirstAct();
        if (SingleTarget is not { } attacker)
        {
            Deactivate();
            return;
        }
        ChooseNearest(attacker);
        // Replaces the action in progress, as TryGetAction would otherwise carry on with an
        // unfinished attack from before the spell.
        attacker.CurrentAction = DoNothingCreepAction.Instance;
    }

    protected override void OnModify(Creep creep)
    {
        base.OnModify(creep);
        creep.ApplyIgnoreCollision();
        creep.ApplyCanSeeInvisibleMinions();
        creep.ModifyAttackSpeed(StatModifier.RelativeIncrease(Settings.AttackSpeedIncrease));
        // PrimaryPercentageDamage is a factor, so one is subtracted to get the increase: 1.5
        // becomes 0.5.
        creep.ModifyAttackDamage(StatModifier.RelativeIncrease(PrimaryPercentageDamage - NFloat.One));
        creep.ModifyAttackRange(StatModifier.SetBaseToNewValue(MeleeReach(creep)));
    }

    public override void OnBasicAttackApplied(Creep attacker, Creep target, NFloat damage)
    {
        base.OnBasicAttackApplied(attacker, target, damage);
        if (!IsFirstActDone)
            return;
        ChooseNearest(SingleTarget);
        EventHappened(ViewEventType.Attack, null);
    }

    public override CreepAction? TryGetAction(Creep creep)
    {
        if (secondaryTargets.Count == 0)
            return DoNothingCreepAction.Instance;
        var next = secondaryTargets[^1];
        // The replacement is a further entry, so the dead enemy still counts towards MaxTargets.
        if (next is { IsActive: false })
            next = ChooseNearest(SingleTarget);
        // With a MaxTargets of 4, the fourth attack adds a fifth entry, which ends the spell
        // without being attacked.
        if (next == null || secondaryTargets.Count > Settings.MaxTargets)
            return End();
        switch (creep.CurrentAction)
        {
            case TranslateAction dash:
                // The enemy may have moved or been replaced since the dash began, so the end point
                // is set again at each call.
                dash.TargetPoint = FindJumpSpot(creep, next);
                return dash;
            case AttackCreepAction { AttackPerformed: false } attack:
                return attack;
        }
        if (translateCount >= secondaryTargets.Count)
        {
            if (AttackCreepThought.TryAttack(creep, next) is { } attack)
                return attack;
            // The current enemy cannot be attacked. It is already in the list, so the search
            // yields a different one, and the new entry makes a dash due again.
            next = FindNearestCreep(SingleTarget);
            if (next == null)
                return End();
            secondaryTargets.Add(next);
        }
        translateCount++;
        return TranslateAction.Create(creep, Settings.WalkSpeed, FindJumpSpot(creep, next), Settings.Acceleration);
    }

    private Creep? ChooseNearest(Creep? creep)
    {
        var nearest = FindNearestCreep(creep);
        secondaryTargets.Add(nearest);
        return nearest;
    }

    // Ranges are measured between the centres of two units. A dash ends when their bodies touch, so the range must be at least
    // the sum of their sizes.
    private NFloat MeleeReach(Creep creep)
    {
        // The pattern fails on an empty list or a null last entry, and the bodies then count as
        // zero. Sizes of 0.4 and 0.5 give a reach of at least 1.1.
        var bodies = secondaryTargets is [.., { } target] ? creep.Size + target.Size : NFloat.Zero;
        return MathNFloat.Max(
            SettingsProvider.DefaultProvider.GeneralBattleSettings!.MeleeAttackRange, bodies + ReachBetweenBodies);
    }

    private CreepAction? End()
    {
        Deactivate();
        return null;
    }
}

public partial class KillingSpreeSpellSettings : SpellSettings<KillingSpreeSpell>, MustHaveNearbyEnemy
{
    private static readonly Predicate<Creep> IsVisible = static creep => !creep.IsInvisible;

    public int MaxTargets = 4;

    // The initial speed of each dash, and its acceleration per second.
    public NFloat WalkSpeed = 2.4f;
    public NFloat AttackSpeedIncrease = 1.5f;
    public NFloat Acceleration = 3;

    /// <summary>
    /// Returns null if no visible enemy is within SpellRadius of the creep.
    /// </summary>
    public Creep? GetNearbyEnemy(Creep creep, CreepOwner caster) =>
        creep.Controller!.FindNearestCreepForSide(GetAffectedMask(caster), creep.Position, SpellRadius, null, IsVisible);

    protected override object CustomPlaceholder() => MaxTargets.ToStringLookup();
}
