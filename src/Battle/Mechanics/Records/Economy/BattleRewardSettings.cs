namespace Gloamcraft.Battle;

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
