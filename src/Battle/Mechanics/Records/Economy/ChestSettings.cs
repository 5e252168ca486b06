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
        {
            if (!chests.Exists(chest => chest.slot == slot))
                return slot;
        }

        return null;
    }

    /// <summary>The chest of a guild chest level, 1 to 10.</summary>
    public ChestContentSettings? GetGuildChestReward(int guildChestLevel) =>
        SettingsProvider.DefaultProvider.GetChestContentSettings((ChestType)(guildChestLevel + 10));
}
