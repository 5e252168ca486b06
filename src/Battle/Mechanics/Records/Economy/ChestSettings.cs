namespace Gloamcraft.Battle;

/// <summary>
/// Rules that apply to all chests. The server selects won chests by <see cref="chestTypeSequence"/>. It does not use the
/// probabilities in this record, nor <see cref="MaxStackedVictoryChests"/>.
/// </summary>
public partial class ChestSettings : SerializableSettings
{
    public int ChestSlots = 3;

    /// <summary>The maximum number of cards in a chest that the player does not own yet.</summary>
    public int MaxNewUniquesPerChest = 1;

    public int MaxNewUniquesPerClanChest = 2;

    /// <summary>The number of gems per minute of waiting time.</summary>
    public float MinutesToGemsCoefficient = 0.1f;

    /// <summary>A chest with this many seconds left or fewer opens for free.</summary>
    public int FreeOpeningMarginSeconds = 10;

    public ChestDropTable chestDropProbability = new();
    public float initialGoldDropProbability;
    public float initialPlatinumDropProbability;

    /// <summary>The names of the chest types that victories give, in order.</summary>
    public List<string> chestTypeSequence = new();

    public float initialEpicProbability;
    public float epicProbabilityDecreaseNotGuaranteed;
    public float epicProbabilityDecreaseGuaranteed;
    public int VictoryPointsNeeded;
    public int VictoryPointsCap;

    /// <summary>If set, points are still counted while a full victory chest waits to be opened.</summary>
    public bool VictoryChestCanOverflow;

    public int MaxStackedVictoryChests;
    public int VictoryChestCooldownPeriodHours;

    /// <summary>In milliseconds.</summary>
    public long VictoryChestCooldown => (long)VictoryChestCooldownPeriodHours * TimeUtils.MilisecondsInHour;

    public bool TakesVictoryPoints(int points, bool isInCooldown) =>
        !isInCooldown && (VictoryChestCanOverflow || points < VictoryPointsNeeded);

    /// <summary>The lowest free chest slot, or null.</summary>
    public int? FreeSlot(List<Protocol.ChestInfo> chests)
    {
        for (var slot = 0; slot < ChestSlots; slot++)
        {
            if (!chests.Exists(chest => chest.slot == slot))
                return slot;
        }

        return null;
    }

    /// <summary>The contents for a guild chest level from 1 to 10.</summary>
    public ChestContentSettings? GetGuildChestReward(int guildChestLevel) =>
        SettingsProvider.DefaultProvider.GetChestContentSettings((ChestType)(guildChestLevel + 10));
}
