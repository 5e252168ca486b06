/*
 * Turns what happens in a battle into quest events and adds up how far they advance each quest.
 * The reporting methods skip events that no quest listens for and pass the others to Trigger,
 * which offers them to the handlers of all quests. HealthChanged differs: it only collects sums,
 * which BattleEnded later turns into events. BattleEnded then returns the totals, so it has to
 * come after all the reports.
 */
namespace Gloamcraft.Battle;

/// <summary>
/// Counts the progress of one player's quests in a battle. Both clients and the server use it and get the same result.
/// </summary>
public sealed class BattleQuestTracker : IBattleQuestTracker
{
    private readonly CreepOwner side;
    private readonly List<Quest> quests;
    /// <summary>
    /// Runs parallel to quests: counts[i] belongs to quests[i], so the list must not be reordered
    /// or resized during the battle.
    /// </summary>
    private readonly int[] counts;
    /// <summary>
    /// The union of the event types of all handlers, filled once in the constructor. Handlers added
    /// to a quest later are not noticed here.
    /// </summary>
    private readonly HashSet<UserEventType> trackedEventTypes = [];
    /// <summary>
    /// Holds both spells of each combo quest, so that a unit is searched for combos only after one
    /// of these spells was applied.
    /// </summary>
    private readonly HashSet<SpellType> trackedComboSpellTypes = [];

    /// <summary>Damage over time has fractions, so it is summed up per source and target and rounded only at the end.</summary>
    private readonly OrderedDictionary<(BaseBattleObject? Source, Creep Target, UserEventType Kind), NFloat> healthChanges = [];

    /// <summary>
    /// Kept apart from the counts, because the event that needs it is created only in BattleEnded.
    /// </summary>
    private bool myTowerDestroyed;

    /// <summary>
    /// An id without a known quest still takes its place in the list. Its quest has no handlers, so
    /// its count stays zero and the order of the ids is kept.
    /// </summary>
    public BattleQuestTracker(WizardPlayer player) : this(player.Owner, player.Data.QuestIds.ConvertAll(Quest.ById))
    {
    }

    public BattleQuestTracker(CreepOwner side, List<Quest> quests)
    {
        this.side = side;
        counts = new int[quests.Count];
        this.quests = quests;
        foreach (var quest in quests)
        {
            quest.EventHandlers.ForEach(handler => trackedEventTypes.Add(handler.Type));
            if (quest.QuestType == QuestType.ComboSpells)
                trackedComboSpellTypes.UnionWith([quest.Spell, quest.SourceSpell]);
        }
    }

    public void UnitSpawned(Creep creep)
    {
        if (IsTracking(UserEventType.UnitSummoned))
            Trigger(new QuestEvent(UserEventType.UnitSummoned).AddUnit(creep, side).AddSourceParameter(creep.Parent));
    }

    public void SpellCasted(Spell spell)
    {
        if (IsTracking(UserEventType.SpellCasted))
        {
            Trigger(new QuestEvent(UserEventType.SpellCasted)
                .AddParameter(ParameterKey.SpellType, spell.SpellType).AddParameter(ParameterKey.Mana, spell.Settings!.ManaCost));
        }
    }

    /// <summary>
    /// One application can raise several events: the application itself, a combo, and a stun or
    /// buff. Each is checked on its own, so a quest for stuns counts even if no quest tracks plain
    /// applications.
    /// </summary>
    public void SpellAppliedOnUnit(Spell spell, Creep creep, BaseBattleObject? source)
    {
        Applied(UserEventType.SpellAppliedOnUnit);
        if (trackedComboSpellTypes.Contains(spell.SpellType))
            TrackCombos(creep);
        // Stuns count only on units of the other side and buffs only on units of this side.
        if (creep.Owner != side && spell.Settings!.StunCreeps)
            Applied(UserEventType.StunUnit);
        if (creep.Owner == side && spell.Settings!.IsBuffSpell)
            Applied(UserEventType.BuffUnit);

        // The fullest event here has seven parameters: one for the spell, four from AddUnit and up
        // to two for the source. QuestEvent has room for eight, and adding a ninth would throw.
        void Applied(UserEventType type)
        {
            if (IsTracking(type))
                Trigger(OfSpell(type, spell.SpellType, creep).AddSourceParameter(source));
        }
    }

    public void MyUnitDestroyed(Creep creep)
    {
        // The flag is set whether or not a quest tracks destroyed units, and once true it stays
        // true.
        myTowerDestroyed |= creep is WizardDefenseTowerCreep;
        Destroyed(UserEventType.MyUnitsDestroyed, creep);
    }

    public void EnemyUnitDestroyed(Creep creep) => Destroyed(UserEventType.DestroyUnits, creep);

    /// <summary>
    /// A missing entry starts at zero. The kind is part of the key, so damage and healing between
    /// the same pair are summed separately.
    /// </summary>
    public void HealthChanged(UserEventType kind, BaseBattleObject? source, Creep target, NFloat amount)
    {
        if (IsTracking(kind))
            healthChanges[(source, target, kind)] = healthChanges.GetValueOrDefault((source, target, kind)) + amount;
    }

    /// <summary>
    /// Call it once, when the winner is declared. Returns the count of each quest in the order of the ids, including zeros.
    /// </summary>
    public List<QuestEvent> BattleEnded()
    {
        Trigger(new QuestEvent(UserEventType.ClientBattleFinished).AddParameter(ParameterKey.TowersRemaining, !myTowerDestroyed));
        foreach (var ((source, target, kind), sum) in healthChanges)
        {
            // Effects caused by the other side do not count for this player. Those without a
            // source are kept, but they carry no source type and so fail conditions that ask for
            // one.
            if (source != null && source.Owner != side)
                continue;
            // The whole number serves as the quantity, which advances the quest, and as the Damage
            // parameter, which conditions can compare.
            var amount = MathNFloat.ToInt(sum);
            Trigger(new QuestEvent(kind, amount).AddParameter(ParameterKey.Damage, amount).AddSourceParameter(source)
                .AddUnit(target, side));
        }
        // The counts are read only now, since the events above still change them.
        var progress = new List<QuestEvent>();
        for (var i = 0; i < quests.Count; i++)
        {
            progress.Add(new QuestEvent(UserEventType.BattleProgress, counts[i])
                .AddParameter(ParameterKey.QuestId, quests[i].Id));
        }
        return progress;
    }

    private bool IsTracking(UserEventType type) => trackedEventTypes.Contains(type);

    private QuestEvent OfSpell(UserEventType type, SpellType spell, Creep target) =>
        new QuestEvent(type).AddParameter(ParameterKey.SpellType, spell).AddUnit(target, side);

    private void Destroyed(UserEventType type, Creep creep)
    {
        if (IsTracking(type))
            Trigger(new QuestEvent(type).AddParameter(ParameterKey.UnitType, creep.Type));
    }

    /// <summary>
    /// Looks at the spells active on the unit rather than at the one just applied, so it does not
    /// matter which of the two came first.
    /// </summary>
    private void TrackCombos(Creep creep)
    {
        foreach (var quest in quests)
        {
            if (quest.QuestType == QuestType.ComboSpells
                && creep.HasActiveSpell(quest.Spell, null) && creep.HasActiveSpell(quest.SourceSpell, null))
            {
                Trigger(OfSpell(UserEventType.ComboSpells, quest.Spell, creep)
                    .AddParameter(ParameterKey.SourceSpellType, quest.SourceSpell));
            }
        }
    }

    /// <summary>During a battle, goals are not checked and progress is not reset.</summary>
    private void Trigger(in QuestEvent happened)
    {
        for (var i = 0; i < quests.Count; i++)
        {
            foreach (var handler in quests[i].EventHandlers)
                counts[i] += handler.IsTriggeredBy(happened) ? happened.Quantity : 0;
        }
    }
}
