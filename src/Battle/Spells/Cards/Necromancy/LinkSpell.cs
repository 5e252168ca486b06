/*
 * Links the spell's target to a partner creep and passes damage on to it. OnEveryAct keeps or
 * replaces the partner, and the damage callbacks ask IsLinkingToActiveTarget whether the link
 * applies. At a ratio of one the hit is cancelled and OnDamageCancelled forwards all of it. At
 * other ratios ModifySourceDamage reduces the hit and OnDamageApplied derives the redirected part
 * from the rest. Both paths meet in DamageLinkedCreep, which lands the damage at once or after a
 * delay.
 */
namespace Gloamcraft.Battle;

/// <summary>Redirects a share of every hit on its target to the nearest creep of the affected side.</summary>
public partial class LinkSpell : Spell<LinkSpellSettings>, ILinkedSpell
{
    // Two creeps that are linked to each other could pass a hit back and forth endlessly.
    private const int MostEndlessHitsInOneTick = 100;

    private readonly List<Creep> blackList = new(1);
    /// <summary>
    /// Counts only for the tick stored in tickOfEndlessHits, so the two fields must change
    /// together.
    /// </summary>
    private int endlessHits;
    private long tickOfEndlessHits;

    /// <summary>The linked partner, or the creep itself while it has no partner.</summary>
    public Creep? LinkedCreep { get; set; }

    public bool IsLinkedToSelf => LinkedCreep == SingleTarget;

    /// <summary>
    /// Runs a new search on every read and refills the shared blackList with the target, so that
    /// the target cannot be found as its own partner.
    /// </summary>
    public Creep? NearestCreep
    {
        get
        {
            if (SingleTarget is not { } target)
                return null;
            blackList.Clear();
            blackList.Add(target);
            return controller!.FindNearestCreepForSide(
                AffectedMask, target.Position, SpellRadius, blackList, static creep => creep.IsActive);
        }
    }

    public List<NVector2>? LinkedPositions
    {
        get
        {
            if (SingleTarget is not { } target)
                return null;
            var positions = new List<NVector2> { target.Position };
            if (NearestCreep is { } partner)
                positions.Add(partner.Position);
            return positions;
        }
    }

    /// <summary>
    /// This case needs its own path: a ratio of one leaves no remainder to compute from, and the
    /// division in OnDamageApplied would be by zero.
    /// </summary>
    public bool ShouldTransferAllDamageToLinked => Settings.DamageToLinkedCreepRatio == NFloat.One;

    public bool IsLinkingToActiveTarget(Creep target) =>
        target == SingleTarget && LinkedCreep is { IsActive: true } && LinkedCreep != target && !IsExhausted;

    /// <summary>
    /// The tick comparison lifts the limit by itself: once the simulator reaches another tick, the
    /// link works again although endlessHits still holds the old count.
    /// </summary>
    private bool IsExhausted =>
        endlessHits >= MostEndlessHitsInOneTick && tickOfEndlessHits == controller!.Simulator.NumberOfTicksDone;

    protected override void OnEveryAct(NFloat dT)
    {
        base.OnEveryAct(dT);
        if (SingleTarget is not { } target)
        {
            Deactivate();
            return;
        }
        // A valid partner is kept while it stays closer than SpellRadius, even if another creep
        // has come nearer.
        if (LinkedCreep is { IsActive: true } && LinkedCreep != target
            && NVector2.Distance(LinkedCreep.Position, target.Position) < SpellRadius)
        {
            return;
        }
        // Without a candidate the target is linked to itself, which IsLinkingToActiveTarget treats
        // as no link.
        LinkedCreep = NearestCreep ?? target;
    }

    public override StatModifier ModifySourceDamage(BaseBattleObject? damageSource, Creep target) =>
        ShouldTransferAllDamageToLinked || !IsLinkingToActiveTarget(target)
            ? base.ModifySourceDamage(damageSource, target)
            : StatModifier.DecreaseRelative(Settings.DamageToLinkedCreepRatio);

    public override bool ShouldCancelDamage(BaseBattleObject? damageSource, Creep target, NFloat damage) =>
        ShouldTransferAllDamageToLinked && IsLinkingToActiveTarget(target);

    public override void OnDamageCancelled(BaseBattleObject? damageSource, Creep target, NFloat damage)
    {
        base.OnDamageCancelled(damageSource, target, damage);
        if (IsLinkingToActiveTarget(target))
            DamageLinkedCreep(damageSource, damage);
    }

    // The creep has taken only the share that remained after the reduction. The redirected damage is computed from it.
    public override void OnDamageApplied(BaseBattleObject? damageSource, Creep target, NFloat damage)
    {
        if (!ShouldTransferAllDamageToLinked && IsLinkingToActiveTarget(target))
        {
            var ratio = Settings.DamageToLinkedCreepRatio;
            // Example: at a ratio of 0.25 a hit of 100 leaves 75, and 75 * 0.25 / 0.75 gives the
            // 25 to redirect.
            DamageLinkedCreep(damageSource, damage * ratio / (NFloat.One - ratio));
        }
        base.OnDamageApplied(damageSource, target, damage);
    }

    private void DamageLinkedCreep(BaseBattleObject? damageSource, NFloat damage)
    {
        if (damage == NFloat.Zero)
            return;
        // A full transfer passes on the same amount each time, so a chain between linked creeps
        // would not fade out. Partial transfers shrink with each pass and are counted only if the
        // damage is negative.
        if (ShouldTransferAllDamageToLinked || damage < NFloat.Zero)
            CountEndlessHit();
        if (damage > Settings.ThresholdDamageForAnimation)
        {
            EventHappened("HitLink", null);
            // Source and damage are fixed now, but the partner is read when the hit lands.
            controller!.Invoke(Settings.LinkPulseDuration, () => ApplyDamageToLinkedCreep(damageSource, damage));
        }
        else
        {
            ApplyDamageToLinkedCreep(damageSource, damage);
        }
    }

    private void ApplyDamageToLinkedCreep(BaseBattleObject? damageSource, NFloat damage)
    {
        var partner = LinkedCreep!;
        // Tells the attacker about the partner too, so that its reactions to basic attacks also
        // cover the redirected part. The damage itself has this spell as its source.
        if (damageSource is Creep attacker)
            attacker.OnBasicAttackApplied(partner, damage);
        partner.TakeDamage(this, damage, null);
    }

    private void CountEndlessHit()
    {
        var tick = controller!.Simulator.NumberOfTicksDone;
        if (tick != tickOfEndlessHits)
            endlessHits = 0;
        tickOfEndlessHits = tick;
        endlessHits++;
    }
}

public partial class LinkSpellSettings : SpellSettings<LinkSpell>
{
    /// <summary>The time in seconds after which a large redirected hit lands.</summary>
    public float LinkPulseDuration;

    public float damageToLinkedCreepRatio = 0.5f;

    /// <summary>Hits with more damage than this count as large.</summary>
    public float ThresholdDamageForAnimation;

    public NFloat DamageToLinkedCreepRatio => damageToLinkedCreepRatio;

    protected override object CustomPlaceholder() => SpellLocalizationUtil.ToPercentString(DamageToLinkedCreepRatio);
}
