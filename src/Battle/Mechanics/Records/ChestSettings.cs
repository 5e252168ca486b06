namespace Gloamcraft.Battle;

/// <summary>The rules that all chests share.</summary>
public partial class ChestSettings : SerializableSettings
{
    public int ChestSlots = 3;

    /// <summary>The most cards in a chest that are new to the player.</summary>
    public int MaxNewUniquesPerChest = 1;

    public int MaxNewUniquesPerClanChest = 2;

    /// <summary>Gems for a minute of waiting.</summary>
    public float MinutesToGemsCoefficient = 0.1f;

    /// <summary>A chest with no more time left opens for free.</summary>
    public int FreeOpeningMarginSeconds = 10;

    public ChestDropTable chestDropProbability = new();
    public float initialGoldDropProbability;
    public float initialPlatinumDropProbability;

    /// <summary>The names of the chest types that are won, in order.</summary>
    public List<string> chestTypeSequence = new();

    public float initialEpicProbability;
    public float epicProbabilityDecreaseNotGuaranteed;
    public float epicProbabilityDecreaseGuaranteed;
    public int VictoryPointsNeeded;
    public int VictoryPointsCap;

    /// <summary>Points count on while a full victory chest waits.</summary>
    public bool VictoryChestCanOverflow;

    public int MaxStackedVictoryChests;
    public int VictoryChestCooldownPeriodHours;

    /// <summary>In milliseconds.</summary>
    public long VictoryChestCooldown => (long)VictoryChestCooldownPeriodHours * TimeUtils.MilisecondsInHour;

    public bool TakesVictoryPoints(int points, bool isInCooldown) =>
        !isInCooldown && (VictoryChestCanOverflow || points < VictoryPointsNeeded);

    /// <summary>The lowest slot that none of the chests stands in.</summary>
    public int? FreeSlot(List<Protocol.ChestInfo> chests)
    {
        for (var slot = 0; slot < ChestSlots; slot++)
            if (!chests.Exists(chest => chest.slot == slot))
                return slot;
        return null;
    }

    /// <summary>The chest of a guild chest level, 1 to 10.</summary>
    public ChestContentSettings? GetGuildChestReward(int guildChestLevel) =>
        SettingsProvider.DefaultProvider.GetChestContentSettings((ChestType)(guildChestLevel + 10));
}

/// <summary>What one type of chest holds, and how long it takes to open.</summary>
public abstract partial class ChestContentSettings : SerializableSettings
{
    /// <summary>Set by the provider.</summary>
    public ChestType ChestType;

    public int MaxNumberOfSlots = 4;
    public int NumberOfCardsLevelMultiplier;
    public int GoldLevelMultiplier;
    public int GemsLevelMultiplier;
    public int MinRareSlots;
    public int MaxRareSlots;
    public int MinEpicSlots;
    public int MaxEpicSlots;
    public float BaselineEpicProbability = 0.01f;
    public float BaselineRareProbability = 0.1f;
    public float DropProbabilityModifier;
    public int OpeningDurationMinutes;
    public int OpeningMarginInSeconds;
}

public partial class WoodenChestSettings : ChestContentSettings;
public partial class SilverChestSettings : ChestContentSettings;
public partial class GoldChestSettings : ChestContentSettings;
public partial class PlatinumChestSettings : ChestContentSettings;
public partial class QuartzChestSettings : ChestContentSettings;
public partial class DiamondChestSettings : ChestContentSettings;
public partial class ObsidianChestSettings : ChestContentSettings;
public partial class SmallQuestChestSettings : ChestContentSettings;
public partial class MediumQuestChestSettings : ChestContentSettings;
public partial class BigQuestChestSettings : ChestContentSettings;
public partial class GuildChestLvl1Settings : ChestContentSettings;
public partial class GuildChestLvl2Settings : ChestContentSettings;
public partial class GuildChestLvl3Settings : ChestContentSettings;
public partial class GuildChestLvl4Settings : ChestContentSettings;
public partial class GuildChestLvl5Settings : ChestContentSettings;
public partial class GuildChestLvl6Settings : ChestContentSettings;
public partial class GuildChestLvl7Settings : ChestContentSettings;
public partial class GuildChestLvl8Settings : ChestContentSettings;
public partial class GuildChestLvl9Settings : ChestContentSettings;
public partial class GuildChestLvl10Settings : ChestContentSettings;
public partial class VictoryChestSettings : ChestContentSettings;
