/*
 * Derives from a quest's fields who may receive it and which events advance it. GenerateConditions
 * rebuilds both lists: it clears the filters that the quest type does not use, adds the delivery
 * conditions and then registers handlers through On and its variants. Advance later runs an event
 * through those handlers and updates a progress value that the caller owns. BattleQuestTracker
 * reads the same handlers to count during a battle, so the lists must be generated before a
 * tracker is created.
 */
using Gloamcraft.Protocol;
using static Gloamcraft.Battle.ParameterKey;

namespace Gloamcraft.Battle;

// Conditions derived from a quest's type and filters: who can get the quest and which events it counts.
public partial class Quest
{
    /// <summary>
    /// Neither list is serialized, so after loading a quest GenerateConditions has to fill them.
    /// </summary>
    [NonSerialized] public readonly List<DeliveryCondition> DelieveryConditions = [];
    [NonSerialized] public readonly List<QuestEventHandler> EventHandlers = [];

    /// <summary>Returns whether the event was counted. A completed quest does not count further events.</summary>
    public bool Advance(ref int progress, in QuestEvent happened)
    {
        // Progress may end above the goal: with a goal of 10, progress 8 and a quantity of 5 give
        // 13, and later events are refused.
        if (progress >= Goal)
            return false;
        // Records that a handler matched, not that progress changed, so an event with quantity 0
        // also returns true.
        var isTaken = false;
        foreach (var handler in EventHandlers)
        {
            if (!handler.IsTriggeredBy(happened))
                continue;
            progress = handler.Strategy == EventApplicationStrategy.ResetProgress ? 0 : progress + happened.Quantity;
            isTaken = true;
        }
        return isTaken;
    }

    public void GenerateConditions(QuestTypeSettings uses)
    {
        // Without clearing, a second call would register each handler twice and every event would
        // count double.
        DelieveryConditions.Clear();
        EventHandlers.Clear();
        // Has to run before the conditions and handlers are built, because they read these fields
        // and treat zero as no filter.
        ClearUnusedFilters(uses);
        AddDelieveryCondition(DeliveryConditionType.LevelCondition).AddParameter(UpperLimit, MaxLvl)
            .AddParameter(LowerLimit, MinLvl);
        MustOwn(Spell);
        MustOwn(SourceSpell);
        // The quest counts the unlocking of a wizard, so it goes to players who do not have that
        // wizard yet.
        if (QuestType == QuestType.UnlockCharacter)
            MustHaveWizard(Spellcaster, false);
        if (QuestType == QuestType.SummonXUnits && UnitMask.HasFlag(UnitMask.OnlyUndead))
            MustHaveWizard(WizardType.Necromancer, true);
        // Accepts the total that BattleEnded reports for this id. If a battle counted 12 and
        // progress was 3, Advance makes it 15.
        On(UserEventType.BattleProgress).If(QuestId, Id);
        AddHandlersOfType();
    }

    /// <summary>
    /// The pattern also fails on null, so a card without settings cannot be owned.
    /// </summary>
    private static bool CanBeOwned(SpellType card) => SpellTypeUtil.SpellSettings(card, default) is { AvailableToUser: true };

    /// <summary>An effect that is not a card itself is identified by the card that causes it.</summary>
    private void ClearUnusedFilters(QuestTypeSettings uses)
    {
        // The source spell survives only if the type uses it and either always shows it or has a
        // Spell that cannot be owned. With an ownable Spell and no AlwaysShowSourceSpellType, it
        // is reset to zero.
        if (!uses.UseSourceSpellType
            || !(uses.AlwaysShowSourceSpellType || (uses.UseSpellType && Spell != 0 && !CanBeOwned(Spell))))
        {
            SourceSpell = 0;
        }
        if (!uses.UseSpellType)
            Spell = 0;
        if (!uses.UseUnitType)
        {
            Unit = 0;
            UnitMask = 0;
        }
        if (!uses.UseWizardType)
            Spellcaster = 0;
    }

    private void AddHandlersOfType()
    {
        const ParameterKey spellKey = ParameterKey.SpellType, unitKey = ParameterKey.UnitType;
        // The result is discarded because On has already added the handler to EventHandlers; the
        // calls after it add conditions to that same object. A type that reaches the last arm
        // keeps only the BattleProgress handler.
        _ = QuestType switch
        {
            QuestType.WinXBattles => On(UserEventType.BattleFinished).If(BattleWon, true).If(UserWizard, Spellcaster),
            QuestType.WinXBattlesInARow => On(UserEventType.BattleFinished).If(BattleWon, true),
            QuestType.WinXBattlesWithoutLosingTowers => On(UserEventType.ClientBattleFinished).If(TowersRemaining, true),
            QuestType.PlayXBattles => On(UserEventType.BattleFinished).If(UserWizard, Spellcaster),
            QuestType.UpgradeXCards => On(UserEventType.SpellUpgraded),
            QuestType.UnlockCharacter => On(UserEventType.WizardUnlocked).If(UserWizard, Spellcaster),
            QuestType.DestroyXUnits => On(UserEventType.DestroyUnits).If(unitKey, Unit),
            QuestType.CastXSpells => On(UserEventType.SpellCasted).If(spellKey, Spell),
            QuestType.DealXDamageWithSpell => OnUnit(UserEventType.Damage).If(SourceSpellType, Spell).If(IsSpellEffect, true),
            QuestType.SummonXUnits => OnUnit(UserEventType.UnitSummoned).If(SourceSpellType, Spell),
            QuestType.PlaceXSpawners => On(UserEventType.AddSpawner).If(unitKey, Unit),
            QuestType.DealXDamageWithUnit => OnDeedOfUnit(UserEventType.Damage),
            QuestType.HealXDamageWithSpell =>
                On(UserEventType.Heal).If(SourceSpellType, Spell).If(IsSpellEffect, true).IfUnitMask(UnitMask),
            QuestType.HealXDamageWithUnit => OnDeedOfUnit(UserEventType.Heal),
            QuestType.CastXSpellsOnUnit =>
                OnUnit(UserEventType.SpellAppliedOnUnit).If(spellKey, Spell).If(SourceSpellType, SourceSpell),
            QuestType.DealXDamageToUnit => OnUnit(UserEventType.Damage),
            QuestType.StunXUnits => OnUnit(UserEventType.StunUnit).If(spellKey, Spell),
            QuestType.BuffXUnits => OnUnit(UserEventType.BuffUnit).If(spellKey, Spell),
            QuestType.ComboSpells => OnUnit(UserEventType.ComboSpells).If(spellKey, SourceSpell).If(SourceSpellType, Spell),
            QuestType.WatchReplay => On(UserEventType.WatchedReplay),
            _ => null,
        };
        // A lost battle matches this handler and a won one the handler above, never both. Win,
        // win, loss takes the progress through 1, 2 and 0.
        if (QuestType == QuestType.WinXBattlesInARow)
            On(UserEventType.BattleFinished, EventApplicationStrategy.ResetProgress).If(BattleWon, false);
        // The mirror image of the handler in the switch, so the pair counts whichever of its
        // spells the event names as the source.
        if (QuestType == QuestType.ComboSpells)
            OnUnit(UserEventType.ComboSpells).If(spellKey, Spell).If(SourceSpellType, SourceSpell);
    }

    private QuestEventHandler On(
        UserEventType type, EventApplicationStrategy strategy = EventApplicationStrategy.IncrementProgress)
    {
        EventHandlers.Add(new QuestEventHandler(type, strategy));
        return EventHandlers[^1];
    }

    /// <summary>
    /// Filters by the unit in the event, whereas OnDeedOfUnit filters by the unit that caused it.
    /// </summary>
    private QuestEventHandler OnUnit(UserEventType type) => On(type).If(ParameterKey.UnitType, Unit).IfUnitMask(UnitMask);

    /// <summary>The event of a unit that matches the quest's unit type. The mask filters the units that it affects.</summary>
    private QuestEventHandler OnDeedOfUnit(UserEventType type) =>
        On(type).If(SourceUnitType, Unit).If(IsSpellEffect, false).IfUnitMask(UnitMask);

    /// <summary>
    /// An effect that is no ownable card adds no condition, since no player could meet it.
    /// </summary>
    private void MustOwn(SpellType card)
    {
        if (card != 0 && CanBeOwned(card))
            AddDelieveryCondition(DeliveryConditionType.SpellOwnedCondition).AddParameter(ParameterKey.SpellType, card);
    }

    private void MustHaveWizard(WizardType wizard, bool isUnlocked) =>
        AddDelieveryCondition(DeliveryConditionType.WizardUnlocked).AddParameter(UserWizard, wizard)
            .AddParameter(IsUnlocked, isUnlocked);

    private DeliveryCondition AddDelieveryCondition(DeliveryConditionType type)
    {
        DelieveryConditions.Add(new DeliveryCondition(type));
        return DelieveryConditions[^1];
    }
}
