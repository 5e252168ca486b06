using Gloamcraft.Protocol;

namespace Gloamcraft.Battle;

/// <summary>
/// Defines the live event that the server and the debug tools offer, and how long the client waits for one of its battles.
/// </summary>
public partial class LiveEventSettings : SerializableSettings
{
    public bool ClientWait = true;
    public float MinWaitTime = 4;
    public float MaxWaitTime = 6;
    public float StartInSeconds = 15;
    public float EndsInHours = 1;
    public string? Name = "ClassicChallenge";
    public string? Skin = "ClassicChallenge";
    public LiveEventType Type = LiveEventType.ClassicChallenge;
    public SpellType SpecialCard;

    /// <summary>The number of wins for the highest prize.</summary>
    public int MaxProgress = 12;

    public int MaxFails = 3;

    /// <summary>The entry prices in gems, indexed by the number of previous entries.</summary>
    public List<int> TicketPrice = new();

    [NotStreamed] public List<LiveEventProgressReward> Rewards = new();
    [NotStreamed] public List<LiveEventMilestoneReward> MilestoneRewards = new();
}

/// <summary>The chest for a number of wins, and the price of another life at that point.</summary>
public class LiveEventProgressReward
{
    public int Gold;
    public int Items;
    public int GemsForExtraLife;

    public LiveEventsChestReward ToProto() =>
        new() { goldAmount = Gold, itemsAmount = Items, chestType = ChestType.SilverChest, chestLevel = 0 };
}

public class LiveEventMilestoneReward
{
    public int TargetProgress;
    public LiveEventsMilestoneReward.MilestoneRewardType RewardType;
    public int Amount;
    public CurrencyType CurrencyType;
    public ChestType ChestType;
    public SpellType SpecificSpellType;
    public CardRarity Rarity;

    public LiveEventsMilestoneReward ToProto() => new()
    {
        targetProgress = TargetProgress,
        rewardType = RewardType,
        rewardAmount = Amount,
        currencyType = CurrencyType,
        chestType = ChestType,
        specificSpell = (int)SpecificSpellType,
        cardRarity = Rarity,
        spellDrawSettings = """{ "Common": 2, "Rare": 0.6, "Epic": 0.4, "Legendary": 0.4 }""",
    };
}
