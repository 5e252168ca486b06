/*
 * Checks the records behind a player's growth: card upgrades and rarities, wizards, practice
 * decks, levels, arenas, chests and matchmaking. The public Check picks the overload, and a failed
 * rule goes to report without ending the check. Some rules compare a record with others, above all
 * with HighestLevel, so raising the enabled level can make the Common upgrade table, the chest
 * chances and the matchmaking tables too short. If the level record is missing, HighestLevel is 0
 * and those length rules pass.
 */
using System.Linq;

namespace Gloamcraft.Battle;

public static partial class MechanicsRules
{
    private const int CardsInFullDeck = 14;

    private static void Check(SpellUpgradeSettings record, Action<object, string> report)
    {
        foreach (var (name, table) in new[]
            { ("Common", record.Common), ("Rare", record.Rare), ("Epic", record.Epic), ("Legendary", record.Legendary) })
        {
            if (table.MaxLevel == 0)
                report(table, $"the table {name} has no step to a new level");
            for (var level = 0; level < table.MaxLevel; level++)
            {
                // Attack grows at odd sub-levels and health at even ones, so an even number shares
                // the steps equally: 4 gives two to each. The var pattern only captures the number
                // for the message.
                if (table.UpgradesForNextLevel(level) is not (0 or 2 or 4) and var steps)
                    report(table, $"level {level} of the table {name} has {steps} small steps, not 0, 2 or 4");
            }
            // The loop above stops before MaxLevel, so small steps beyond the last new level are
            // looked for here.
            if (table.UpgradesForNextLevel(table.MaxLevel) > 0)
                report(table.Levels[^1], $"nothing may follow the last new level of the table {name}");
            foreach (var step in table.Levels)
            {
                // SpellLevelUtil multiplies by these factors, so 0.9 would turn a base value of
                // 100 into 90. A factor of 1 changes nothing and passes.
                if (step.UpgradeTotal < NFloat.One || step.SmallUpgradesTotal < NFloat.One)
                    report(step, "an upgrade must not make a card weaker");
            }
        }

        // Wizards are scaled with the player's level.
        if (record.Common.MaxLevel < HighestLevel)
            report(record.Common, $"the table Common ends at level {record.Common.MaxLevel}, players reach {HighestLevel}");
    }

    private static void Check(SpellProgressMechanicsSettings record, Action<object, string> report)
    {
        for (var rarity = CardRarity.Common; rarity <= CardRarity.Legendary; rarity++)
        {
            if (!record.cardRarities.Exists(info => info.Type == rarity))
                report(record, $"cardRarities lacks {rarity}");
            // An entry with an Amount of 0 counts as missing.
            if (!record.DeckDuplicates.Exists(duplicate => duplicate.CardRarity == rarity && duplicate.Amount > 0))
                report(record, $"no deck may hold a card of the rarity {rarity}");
        }
    }

    private static void Check(WizardMechanicsSettings record, Action<object, string> report)
    {
        if (record.AllWizards.Count == 0)
            report(record, "there is no wizard to begin with");
        foreach (var type in record.AllWizards)
        {
            // The type is compared as well, so a lookup that answers with another wizard's record
            // is also reported.
            if (record.GetWizard(type) is not { } wizard || wizard.Type != type)
                report(record, $"there is no record of the wizard {type}");
        }
    }

    private static void Check(PracticeSettings record, Action<object, string> report)
    {
        if (!record.practiceOpponents.Exists(opponent => opponent.Enabled))
            report(record, "no practice opponent is enabled");
        // Without this record the list is empty and only the limit on copies is skipped. The other
        // deck rules still apply.
        var limits =
            Find<SpellProgressMechanicsSettings>(SettingsProvider.SpellProgressMechanicsSettingsPath)?.DeckDuplicates ?? [];
        foreach (var opponent in record.practiceOpponents)
        {
            if (opponent.BotDeck.Count != CardsInFullDeck)
                report(opponent, $"a deck has {CardsInFullDeck} cards, not {opponent.BotDeck.Count}");
            // Grouping gives one message per card, however often it is in the deck. With a limit
            // of 2, three copies are reported once, at the last of them.
            foreach (var copies in opponent.BotDeck.GroupBy(card => card.Spell))
            {
                var card = FindCard(copies.Key);
                if (card == null)
                    report(copies.First(), $"there is no record of the card {copies.Key}");
                else if (!card.AvailableToUser)
                    report(copies.First(), $"no player can own the card {copies.Key}");
                else if (limits.Find(limit => limit.CardRarity == card.Rarity) is { } limit && copies.Count() > limit.Amount)
                    report(copies.Last(), $"a deck may hold {limit.Amount} of the card {copies.Key}, not {copies.Count()}");
            }
        }
    }

    private static void Check(LevelSettings record, Action<object, string> report)
    {
        var table = record.experienceNeededForLevelUp;
        // Starts at 1 because each row is compared with the one before. Needs of 100, 250 and 250
        // give a message for row 2.
        for (var row = 1; row < table.Count; row++)
        {
            if (table[row] <= table[row - 1])
            {
                // The indexer gives the number, while rows holds the object to report. The table
                // stands in for a row that is null.
                report(
                    table.rows[row] ?? (object)table,
                    $"the experience of levels must rise: {table[row]} follows {table[row - 1]}");
            }
        }
        // HighestLevel reads MaxEnabledLevel, so this value also sets how long the other tables
        // must be.
        if (record.MaxEnabledLevel > record.MaxLevel)
            report(record, $"MaxEnabledLevel is {record.MaxEnabledLevel}, but there are {record.MaxLevel} levels");
        Rises(record.avatarUnlockOnLevel, unlock => unlock.UnlockedOnLevel, "the levels of avatars", report);
    }

    private static void Check(ArenaSettings record, Action<object, string> report)
    {
        Rises(record.ArenaInfos, arena => arena.ArenaLevel, "the levels of arenas", report);
        Rises(record.ArenaInfos, arena => arena.AscentTrophies, "the trophies of arenas", report);
        // If arena 2 has AscentTrophies of 400, DescentTrophies of 400 in arena 3 are reported and
        // 399 pass. If the arena below is not found, the comparison with null is false and nothing
        // is reported.
        foreach (var arena in record.ArenaInfos)
        {
            // A player who has just moved up must not move down again immediately.
            if (arena.ArenaLevel > 1 && arena.DescentTrophies >= record.GetrArenaInfo(arena.ArenaLevel - 1)?.AscentTrophies)
                report(arena, $"a player would fall out of arena {arena.ArenaLevel} on reaching it");
            if (arena.BattlegroundName.Length == 0)
                report(arena, $"arena {arena.ArenaLevel} has no battleground");
            // Each arena needs a brain for each difficulty, so a new BotDifficulty value calls for
            // records in all arenas.
            foreach (var difficulty in Enum.GetValues<BotDifficulty>())
            {
                var brain = SettingsProvider.BrainOf(arena.ArenaLevel, difficulty);
                if (Find<BrainMechanicsSettings>("Brains/" + brain) == null)
                    report(arena, $"the bots of arena {arena.ArenaLevel} lack the record {brain}");
            }
        }
    }

    private static void Check(ChestSettings record, Action<object, string> report)
    {
        foreach (var name in record.chestTypeSequence)
        {
            // The name must match a ChestType in exact case. The record is looked up only after
            // parsing succeeds, since type has no useful value before that.
            if (!Enum.TryParse<ChestType>(name, out var type) || Find<ChestContentSettings>($"Chests/{type}Settings") == null)
                report(record, $"there is no chest '{name}'");
        }
        ReachesHighestLevel(record.chestDropProbability, record.chestDropProbability.Count, "the drop chances of chests", report);
    }

    private static void Check(MatchMakingSettings record, Action<object, string> report)
    {
        ReachesHighestLevel(record.waitingTimeForBots, record.waitingTimeForBots.Count, "the waiting times for bots", report);
        ReachesHighestLevel(record.botLevel, record.botLevel.Count, "the levels of bots", report);
    }

    /// <summary>
    /// The table is passed as an object because it only marks the place of the fault, so the caller
    /// counts the rows. With 10 rows and a highest level of 12 it is reported, while extra rows are
    /// accepted.
    /// </summary>
    private static void ReachesHighestLevel(object table, int rows, string what, Action<object, string> report)
    {
        if (rows < HighestLevel)
            report(table, $"{what} end at level {rows}, players reach {HighestLevel}");
    }
}
