/*
 * Turns a unit card into creeps. The first act collects one SpawnInfo for each lane concerned,
 * spawns as many units as each entry counts, and deactivates the spell. Subclasses change what is
 * summoned through CreateSpawnList and react to single units through OnCreepSpawned.
 * GetAllSpawnPositions returns the same entries without spawning anything. Questions about card
 * costs are passed on to the summoned unit, if it modifies them.
 */
namespace Gloamcraft.Battle;

/// <summary>Summons the units of a card and then ends.</summary>
public partial class SpawnUnitSpell : Spell<SpawnUnitSpellSettings>, IModifyCardCost
{
    /// <summary>
    /// Copied from the settings when they are assigned. The spawn list reads this copy, so it can
    /// differ for one spell without touching the shared record.
    /// </summary>
    [Streamed] public int CountPerLane = 1;

    /// <summary>Some units change others when they arrive.</summary>
    public override bool WouldHit(Creep creep) =>
        UnitsFactory.Instance.ReuseUnit(Settings.UnitToSpawn, LevelInfo)?.WouldAffect(creep, Owner, CastPosition.Lane!) == true;

    protected override void OnSettingsInitialized()
    {
        base.OnSettingsInitialized();
        CountPerLane = Settings.CountPerLane;
        // The Settings setter has already filled in the name before this method runs, so clearing
        // it here is what lasts.
        name = "";
    }

    protected override void OnFirstAct()
    {
        base.OnFirstAct();
        // The list is borrowed and goes back through Release below, so no reference to it may be
        // kept.
        var groups = TemporaryLists.Fetch<SpawnInfo>();
        GetAllSpawnPositions(groups);
        for (var i = 0; i < groups.Count; i++)
        {
            for (var left = groups[i].Count; left > 0; left--)
                Spawn(groups[i]);
        }

        TemporaryLists.Release(groups);
        Deactivate();
    }

    private void Spawn(in SpawnInfo group)
    {
        var position = group.Position;
        // For these units the list was made without stepping back from enemies. Passing false now
        // applies that step, and it is repeated for each unit because creeps may have changed
        // since the previous spawn.
        if (Settings.AnywhereInLane)
            position = Settings.ClampCastPositionInLane(controller!, Owner, position, false);
        if (SpawnCreep(group.UnitToSpawn, position, group.Level) is not { } creep)
            return;
        // Set before the hook, so overrides of OnCreepSpawned already see it.
        creep.CanExecuteSpawnAction = true;
        OnCreepSpawned(creep);
    }

    /// <summary>The positions of the summoned units. If a list is passed, it is cleared and filled.</summary>
    public List<SpawnInfo> GetAllSpawnPositions(List<SpawnInfo>? list = null)
    {
        if (list == null)
            list = new List<SpawnInfo>();
        else
            list.Clear();
        CreateSpawnList(list);
        return list;
    }

    protected virtual void CreateSpawnList(List<SpawnInfo> list) =>
        AddSpawnPositions(Settings.UnitToSpawn, Settings.SpawnInEveryLane, CountPerLane, LevelInfo, list);

    protected void AddSpawnPositions(UnitType unit, bool allLanes, int countPerLane, LevelInfo level, List<SpawnInfo> list)
    {
        var lanes = controller!.AllLanes;
        for (var i = 0; i < lanes.Count; i++)
        {
            // Without allLanes only the lane of the cast gets an entry; with three lanes and
            // allLanes there are three.
            if (!allLanes && lanes[i] != CastPosition.Lane)
                continue;
            // Each lane starts from the same x, but is clamped against its own creeps, so the
            // final positions may differ.
            var wished = new NVector2(CastPosition.x, lanes[i]);
            var position = Settings.ClampCastPositionInLane(controller, Owner, wished, Settings.AnywhereInLane);
            list.Add(new SpawnInfo(unit, position, level, countPerLane));
        }
    }

    protected virtual void OnCreepSpawned(Creep creep)
    {
    }

    // A unit that changes card costs has this effect as soon as its card is scheduled.
    private IModifyCardCost? UnitsModifier => UnitsFactory.Instance.ReuseUnit(Settings.UnitToSpawn, LevelInfo) as IModifyCardCost;

    public int CardCostModifier(CardInfo card) => UnitsModifier?.CardCostModifier(card) ?? 0;

    /// <summary>
    /// A unit that modifies nothing must not limit levels, hence the largest int, while the cost
    /// changes fall back to 0.
    /// </summary>
    public int MaxCardLevel(CardInfo card) => UnitsModifier?.MaxCardLevel(card) ?? int.MaxValue;

    public int PredictedCardCostModifier(CardInfo card, List<SpellAction> scheduledActions) =>
        UnitsModifier?.PredictedCardCostModifier(card, scheduledActions) ?? 0;
}
