/*
 * Grows a circle around Position on each act until it reaches Range, and passes the creeps or
 * graves inside it to a callback. StartRipple and StartRippleGrave create the object, store the
 * filter and callback for their one kind of target, and only then call Initialize. The sets of
 * affected objects persist between acts, so a target that stays inside the circle triggers once.
 */
namespace Gloamcraft.Battle;

/// <summary>How fast and how far a ripple grows.</summary>
[ShouldBeSerializedForBattleValidator]
public partial class RippleSettings
{
    /// <summary>
    /// With the defaults, 15 and 30, the ring is fully grown once the dT values add up to 2.
    /// </summary>
    public float Speed = 15;
    public float Range = 30;
}

/// <summary>A growing ring that passes each creep that it reaches to its spell once.</summary>
public partial class RippleSpell : PositionBattleObject
{
    private NFloat currentRadius;
    private Predicate<Creep>? predicateFilter;
    private Action<Creep>? onTrigger;
    private Predicate<Grave>? predicateFilterGrave;
    private Action<Grave>? onTriggerGrave;
    /// <summary>
    /// Needed because each search covers the whole disc, not just the newly reached ring, and so
    /// finds earlier creeps again.
    /// </summary>
    private readonly HashSet<Creep> affectedCreeps = new();
    private readonly HashSet<Grave> affectedGraves = new();

    public RippleSettings RippleSettings { get; set; }

    public static RippleSpell StartRipple(
        BaseBattleObject caster, NVector2 position, RippleSettings settings, Predicate<Creep>? filter, Action<Creep>? action)
    {
        var ripple = Create(caster, position, settings);
        ripple.predicateFilter = filter;
        ripple.onTrigger = action;
        ripple.Initialize(caster.Controller!);
        return ripple;
    }

    public static RippleSpell StartRippleGrave(
        BaseBattleObject caster, NVector2 position, RippleSettings settings, Predicate<Grave>? filter, Action<Grave>? action)
    {
        var ripple = Create(caster, position, settings);
        ripple.predicateFilterGrave = filter;
        ripple.onTriggerGrave = action;
        ripple.Initialize(caster.Controller!);
        return ripple;
    }

    protected override void OnAct(NFloat dT)
    {
        base.OnAct(dT);
        NFloat range = RippleSettings.Range;
        currentRadius += (NFloat)RippleSettings.Speed * dT;
        // The radius is capped before the searches below, which still run in this last act. From
        // 29 with a step of 2 it becomes 30, not 31, and targets between 29 and 30 are still
        // reached.
        if (currentRadius >= range)
        {
            currentRadius = range;
            Deactivate();
        }
        if (onTrigger != null)
            TriggerCreeps(onTrigger);
        if (onTriggerGrave != null)
            TriggerGraves(onTriggerGrave);
    }

    private static RippleSpell Create(BaseBattleObject caster, NVector2 position, RippleSettings settings) =>
        new() { Parent = caster, Owner = caster.Owner, Position = position, RippleSettings = settings };

    private void TriggerCreeps(Action<Creep> trigger)
    {
        // Asks for creeps of all owners, so choosing a side is up to the filter; graves are
        // limited by the caster's mask instead.
        var creeps = Parent!.Controller!.FindCreepsInLane(Position, currentRadius, CreepOwnersMask.All, null, predicateFilter);
        for (var i = 0; i < creeps.Count; i++)
        {
            // Add returns false for a creep already in the set. The creep is recorded before the
            // callback runs, whatever the callback does with it.
            if (affectedCreeps.Add(creeps[i]))
                trigger(creeps[i]);
        }
    }

    private void TriggerGraves(Action<Grave> trigger)
    {
        var mask = CreepOwnerUtil.ToMask(Owner, true);
        foreach (var grave in controller!.FindAllInRadius(Position, currentRadius, mask, predicateFilterGrave))
        {
            if (affectedGraves.Add(grave))
                trigger(grave);
        }
    }
}
