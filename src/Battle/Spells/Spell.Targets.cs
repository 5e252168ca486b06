namespace Gloamcraft.Battle;

/// <summary>The targets of a spell. They are selected at the cast or updated in every tick.</summary>
public partial class Spell
{
    /// <summary>Added to the radius when creeps are searched.</summary>
    protected static readonly NFloat RadiusTolerance = NFloat.Half;

    private Predicate<Creep>? targetRule;
    private Predicate<Creep>? reachRule;

    protected Predicate<Creep> TargetRule => targetRule ??= ShouldCreepBeIncludedInTargets;

    protected Predicate<Creep> ReachRule =>
        reachRule ??= creep => ShouldCreepBeIncludedInTargets(creep) && Reaches(creep, new Stand(creep));

    /// <summary>Once the spell is ready, setting this reports the creeps that were added and removed.</summary>
    public List<Creep> Targets
    {
        get => targets;
        set
        {
            var old = CacheOldTargets(targets);
            targets = value ?? new List<Creep>();
            CompareWithOldTargets(old, targets);
        }
    }

    /// <summary>True if the spell needs targets but none of them is active any more.</summary>
    public bool AllTargetsEliminated
    {
        get
        {
            if (!Settings!.NeedsToHaveTargets)
                return false;
            for (var i = 0; i < targets.Count; i++)
            {
                if (targets[i].IsActive)
                    return false;
            }

            return true;
        }
    }

    /// <summary>
    /// Prepares a cast. If no list is passed, the spell selects its own targets. Otherwise invalid targets are removed from
    /// the list and the rest is used.
    /// </summary>
    public void Init(
        BattleLogicController battle, NVector2 castPosition, CreepOwner owner, List<Creep>? listToUseForTargets, bool firstPass)
    {
        CastPosition = castPosition;
        Owner = owner;
        Initialize(battle);
        if (listToUseForTargets == null)
        {
            InvalidateTargets();
            return;
        }
        for (var i = 0; i < listToUseForTargets.Count;)
        {
            if (ShouldCreepBeIncludedInTargets(listToUseForTargets[i]))
                i++;
            else
                listToUseForTargets.RemoveAt(i);
        }
        Targets = listToUseForTargets;
    }

    /// <summary>Whether the spell would hit the creep if it were cast now. The client marks these creeps during aiming.</summary>
    public virtual bool WouldHit(Creep creep) => targets.Contains(creep);

    public bool ShouldCreepBeIncludedInTargets(Creep creep) => Settings!.ShouldCreepBeIncludedInTargets(creep, Owner, this);

    public void InvalidateTargets()
    {
        var old = CacheOldTargets(targets);
        targets.Clear();
        RecalculateTargets(targets);
        CompareWithOldTargets(old, targets);
    }

    protected virtual void RecalculateTargets(List<Creep> list)
    {
        var mask = Settings!.GetTargetMask(Owner);
        if (mask == CreepOwnersMask.Empty)
            return;
        if (IsSingleTarget)
        {
            if (controller!.FindNearestCreepForSide(mask, CastPosition, SingleTargetRadius, null, TargetRule) is { } nearest)
                list.Add(nearest);
            return;
        }
        controller!.FindAllCreeps(mask, ReachRule, list);
        if (list.Count > 0)
            KeepExtraTarget(list);
    }

    private void KeepExtraTarget(List<Creep> list)
    {
        var condition = Settings!.ExtraTargetCondition;
        if (condition == ExtraTargetSettings.All)
            return;
        var kept = condition == ExtraTargetSettings.MaxHealth ? GetCreepsUtil.MaxHealth(list) : GetCreepsUtil.MinHealth(list);
        list.Clear();
        if (kept != null)
            list.Add(kept);
    }

    private protected static List<Creep> CacheOldTargets(List<Creep> current)
    {
        var old = TemporaryLists.Fetch<Creep>();
        old.AddRange(current);
        return old;
    }

    // Changes are not reported before the spell is ready.
    private protected void CompareWithOldTargets(List<Creep> old, List<Creep> current)
    {
        if (readyToTick)
        {
            for (var i = 0; i < old.Count; i++)
            {
                if (!current.Contains(old[i]))
                    OnTargetExit(old[i]);
            }

            for (var i = 0; i < current.Count; i++)
            {
                if (!old.Contains(current[i]))
                    OnTargetAdded(current[i]);
            }
        }
        TemporaryLists.Release(old);
    }

    protected virtual void OnTargetAdded(Creep creep)
    {
        EventHappened(ViewEventType.TargedAdded, creep);
        if (AppliesPassive(WhenToApplyPassiveEnum.OnTargetEnter))
            ApplyPassive(creep);
    }

    protected virtual void OnTargetExit(Creep creep) => EventHappened(ViewEventType.TargetExit, creep);

    /// <summary>
    /// Tests against a rectangle around the cast position that is aligned to the direction to the wizard. The first side uses
    /// the mirrored direction instead of the perpendicular one. This affects which creeps are hit, so it must not change.
    /// </summary>
    protected bool IsInRectangle(in Stand stand, NFloat height, NFloat length)
    {
        var direction = CastPosition - MyWizardPosition;
        var mirrored = new NVector2(direction.y, direction.x);
        return stand.Position.DistanceToLine(CastPosition, mirrored) <= height / 2 + stand.Size
            && stand.Position.DistanceToLine(CastPosition, direction) <= length / 2 + stand.Size;
    }
}
