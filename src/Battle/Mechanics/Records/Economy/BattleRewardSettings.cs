namespace Gloamcraft.Battle;

/// <summary>
/// The daily limit of gold from battles. The gold for a victory depends on the arena (<see cref="ArenaInfo.WinGold"/>), so the
/// multipliers are not used.
/// </summary>
public partial class BattleRewardSettings : SerializableSettings
{
    public float GoldManaSpentMultiplier = 5;
    public float GoldDamageDealtMultiplier = 0.5f;
    public int BattleGoldCapAtMinLevel = 500;
    public int BattleGoldCapAtMaxLevel = 10000;
    public int MinLevel = 1;
    public int MaxLevel = 20;

    /// <summary>The maximum amount of gold that a player of this level can earn from battles per day.</summary>
    public int DailyGoldCap(int level) => BattleGoldCapAtMinLevel
        + (BattleGoldCapAtMaxLevel - BattleGoldCapAtMinLevel) * (Scalar.Clamp(level, MinLevel, MaxLevel) - MinLevel)
            / (MaxLevel - MinLevel);
}

/// <summary>A number of cards drawn at random from a list.</summary>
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
