namespace Gloamcraft.Battle;

/// <summary>What gold costs in gems, and what the shop sells.</summary>
public partial class EconomySettings : SerializableSettings
{
    public float GoldToGemsBase = 5;

    /// <summary>Scales the gold inside the logarithm.</summary>
    public float GoldToGemsMultiplier = 0.1f;

    public bool VipEnabled;
    public bool StarterPackEnabled;
    [NotStreamed] public List<GoldPackage> GoldPackageses = new();

    /// <summary>Hidden in the credits.</summary>
    public int CreditsGemReward = 20;

    /// <summary>At least 1.</summary>
    public int GoldToGems(int gold) =>
        Math.Max(1, (int)MathF.Ceiling(MathF.Pow(GoldToGemsBase, MathF.Log10(gold * GoldToGemsMultiplier))));

    public Price GoldToGems(Price price) => new(CurrencyType.Hard, GoldToGems(price.Amount));
}

/// <summary>The price of skipping a wait.</summary>
public partial class PriceMechanicsSettings : SerializableSettings
{
    public float gemsPerMinute;
    public int minCost = 1;

    public float GemsPerMinute => gemsPerMinute;
    public int MinCost => minCost;

    public int GetPriceForTime(int minutes) => Scalar.RoundToInt(MathF.Max(gemsPerMinute * minutes, minCost));
}

/// <summary>Odds and timers of the free gift.</summary>
public partial class FreeGiftSettings : SerializableSettings
{
    public enum GemPackSize
    {
        Small = 1,
        Medium = 2,
        Large = 3,
    }

    public float ProbabilityToGetCard = 0.7f;
    public float ProbabilityToGetGold = 0.2f;
    public float ProbabilityToGetGems = 0.1f;
    public int RestockIntervalMinutes = 240;
    public float NumberOfCardCopiesLevelModifierCommon = 1;
    public float NumberOfCardCopiesLevelModifierRare = 0.1f;
    public float NumberOfCardCopiesLevelModifierEpic = 0.01f;
    public float GoldLevelModifier = 10;
    public GemPackSize RiggedFirstGiftPackSize = GemPackSize.Large;
    public float SmallGemPackProbability = 0.7f;
    public int SmallGemPackQuantity = 2;
    public float MediumGemPackProbability = 0.25f;
    public int MediumGemPackQuantity = 10;
    public float LargeGemPackProbability = 0.05f;
    public int LargeGemPackQuantity = 50;

    /// <summary>The most gifts that wait unclaimed.</summary>
    public int MaxStacked = 2;

    public int RemainingTimerOnUnlockSeconds = 180;

    /// <summary>In milliseconds.</summary>
    public long RestockInterval => (long)RestockIntervalMinutes * TimeUtils.MilisecondsInMinute;

    /// <summary>The gifts that wait, when the first of them came, or comes, at <paramref name="restock"/>.</summary>
    public int NumStacked(long restock, long now) =>
        now < restock ? 0 : (int)Math.Min((now - restock) / RestockInterval + 1, MaxStacked);
}

/// <summary>Bonuses of the VIP membership, and when its end is spoken of.</summary>
public partial class VipSettings : SerializableSettings
{
    public float ExpiresWarningInDays;
    public float RenewOptionInDays;
    public float VipXpBonusPercentage = 0.5f;

    /// <summary>The factor on a chest's opening time.</summary>
    public float VipChestDurationDecreasePercentage = 0.25f;

    public float VipGoldBonusPercentage = 0.5f;
    public int ExtraDaysToKeepMemberSince = 3;
    public double DaysToShowVIPInBattleEndedPopup = 7;

    /// <summary>Without it nobody counts as VIP, whatever the server says.</summary>
    public bool Enabled;
}

/// <summary>The gold that a battle pays. The server works it out.</summary>
public partial class BattleRewardSettings : SerializableSettings
{
    public float GoldManaSpentMultiplier = 5;
    public float GoldDamageDealtMultiplier = 0.5f;
    public int BattleGoldCapAtMinLevel = 500;
    public int BattleGoldCapAtMaxLevel = 10000;
    public int MinLevel = 1;
    public int MaxLevel = 20;

    /// <summary>The most gold that battles pay a player of this level in a day.</summary>
    public int DailyGoldCap(int level) => BattleGoldCapAtMinLevel
        + (BattleGoldCapAtMaxLevel - BattleGoldCapAtMinLevel) * (Scalar.Clamp(level, MinLevel, MaxLevel) - MinLevel)
            / (MaxLevel - MinLevel);
}

/// <summary>So many cards drawn from the listed ones.</summary>
[ShouldBeSerializedForBattleValidator]
public partial class RandomCardReward
{
    public List<SpellReward> SpellRewards = new();
    public int NumOfRewards;
}

[ShouldBeSerializedForBattleValidator]
public partial class UpgradeCurrencyReward
{
    public UpgradeCurrencyClass UpgradeCurrencyClass;
    public UpgradeCurrencyTier UpgradeCurrencyTier;
    public int Amount;
}
