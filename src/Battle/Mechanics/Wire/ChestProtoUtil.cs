/*
 * Copies the chest settings into the messages of the protocol. The conversion of ChestSettings is
 * the entry point and fills its nested lists through ContentsToProtoList and ToProtoList. The
 * contents do not come from its argument but from SettingsProvider.DefaultProvider, so both must
 * belong to the same settings. A name in the chest sequence must match a chest type including its
 * case, or the whole conversion throws, whereas a missing content record only shortens the list.
 */
using System.Linq;
using Gloamcraft.Protocol;
using ContentSettings = Gloamcraft.Protocol.ChestSettings.ContentSettings;

namespace Gloamcraft.Battle;

/// <summary>Converts the chest records into protocol messages.</summary>
public static class ChestProtoUtil
{
    /// <exception cref="ArgumentException">The sequence contains a name that is not a chest type.</exception>
    public static Protocol.ChestSettings ToProto(this ChestSettings chests) => new()
    {
        chestSlots = chests.ChestSlots,
        maxNewUniquesPerChest = chests.MaxNewUniquesPerChest,
        maxNewUniquesPerClanChest = chests.MaxNewUniquesPerClanChest,
        minutesToGemsCoefficient = chests.MinutesToGemsCoefficient,
        freeOpeningMarginSeconds = chests.FreeOpeningMarginSeconds,
        contentSettings = { ContentsToProtoList() },
        dropSettings = { chests.chestDropProbability.ToProtoList() },
        initialGoldDropProbability = chests.initialGoldDropProbability,
        initialPlatinumDropProbability = chests.initialPlatinumDropProbability,
        chestTypeSequence = { chests.chestTypeSequence.Select(Enum.Parse<ChestType>) },
        initialEpicProbability = chests.initialEpicProbability,
        epicProbabilityDecreaseNotGuaranteed = chests.epicProbabilityDecreaseNotGuaranteed,
        epicProbabilityDecreaseGuaranteed = chests.epicProbabilityDecreaseGuaranteed,
        victoryChestSettings = new()
        {
            victoryPointsNeeded = chests.VictoryPointsNeeded,
            cooldownPeriodHours = chests.VictoryChestCooldownPeriodHours,
            canOverflow = chests.VictoryChestCanOverflow,
            maxStackedChests = chests.MaxStackedVictoryChests,
        },
    };

    /// <summary>
    /// Called by ContentsToProtoList for each record found. Values are copied without conversion,
    /// so the units stay those of the record, such as minutes for the opening duration. A field not
    /// assigned here keeps the message's default, so a new setting must be added by hand.
    /// </summary>
    public static ContentSettings ToProto(this ChestContentSettings chest) => new()
    {
        chestType = chest.ChestType,
        maxNumberOfSlots = chest.MaxNumberOfSlots,
        numberOfCardsLevelMultiplier = chest.NumberOfCardsLevelMultiplier,
        goldLevelMultiplier = chest.GoldLevelMultiplier,
        gemsLevelMultiplier = chest.GemsLevelMultiplier,
        minRareSlots = chest.MinRareSlots,
        maxRareSlots = chest.MaxRareSlots,
        minEpicSlots = chest.MinEpicSlots,
        maxEpicSlots = chest.MaxEpicSlots,
        baselineEpicProbability = chest.BaselineEpicProbability,
        baselineRareProbability = chest.BaselineRareProbability,
        dropProbabilityModifier = chest.DropProbabilityModifier,
        openingDurationMinutes = chest.OpeningDurationMinutes,
    };

    /// <summary>Sorted by chest type. A type without a record is logged and skipped.</summary>
    public static List<ContentSettings> ContentsToProtoList()
    {
        var contents = new List<ContentSettings>();
        // Enum.GetValues returns the values in ascending order and Except keeps that order, which
        // gives the sorting. The two excluded types are not looked up at all, so they cause no log
        // entry.
        foreach (var type in Enum.GetValues<ChestType>().Except([ChestType.UndefinedChest, ChestType.FreeGiftChest]))
        {
            // Because a missing type leaves no gap, the position in the list does not identify the
            // chest; use chestType for that.
            if (SettingsProvider.DefaultProvider.GetChestContentSettings(type) is { } chest)
                contents.Add(chest.ToProto());
            else
                EngineLog.Error("Failed to get settings for chest " + type);
        }
        return contents;
    }

    /// <summary>
    /// The level is the row index from 0 and enters the message unchanged, although RowName labels
    /// that row "1". Types other than gold and platinum throw in GetValueByType. ToProtoList calls
    /// this twice per row, so two rows give four messages: level 0 gold, level 0 platinum, level 1
    /// gold, level 1 platinum.
    /// </summary>
    public static ChestDropPerLevel GetProtoValue(this ChestDropTable table, int level, ChestType type) =>
        new() { chestType = type, level = level, probability = table.GetValueByType(level, type) };

    /// <summary>For each level, the probability of a gold chest followed by that of a platinum chest.</summary>
    public static List<ChestDropPerLevel> ToProtoList(this ChestDropTable table) =>
    [
        .. from level in Enumerable.Range(0, table.Count)
           from type in new[] { ChestType.GoldChest, ChestType.PlatinumChest }
           select table.GetProtoValue(level, type),
    ];
}
