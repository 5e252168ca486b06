using Gloamcraft.Protocol;

namespace Gloamcraft.Battle;

/// <summary>The guild chest. Its level depends on the points (battle currency) that the members have won together.</summary>
public partial class GuildSettings
{
    public int MaxGuildChestLevel => battleCurrencyForNextLevel.Count;
    public int MaxBattleCurrency => GetBattleCurrencyForCurrentLevel(MaxGuildChestLevel);

    /// <summary>A level without its own chest type uses the smallest chest.</summary>
    public static ChestType ChestTypeOfLevel(int level) => ChestType.GuildChestLvl1 + (level is >= 1 and <= 10 ? level - 1 : 0);

    public bool ChestEventLocked(int playerLevel) => playerLevel < LevelToUnlockChests;

    public int GetLevelForBattleCurrency(int currency)
    {
        var level = 0;
        while (level < MaxGuildChestLevel && (currency -= battleCurrencyForNextLevel[level]) >= 0)
            level++;
        return level;
    }

    /// <summary>The number of points at which the level begins.</summary>
    public int GetBattleCurrencyForCurrentLevel(int level)
    {
        var points = 0;
        for (var below = 0; below < Math.Min(level, MaxGuildChestLevel); below++)
            points += battleCurrencyForNextLevel[below];
        return points;
    }

    public int GetBattleCurrencyForNextLevel(int level) => GetBattleCurrencyForCurrentLevel(level + 1);

    /// <summary>The number of points between this level and the next, or 0 from the highest level on.</summary>
    public int MaxVictoryPointsPerLevel(int level) =>
        GetBattleCurrencyForNextLevel(level) - GetBattleCurrencyForCurrentLevel(level);

    /// <summary>The progress within the level, from 0 to 1.</summary>
    public float GetBattleCurrencyProgress(int battleCurrency, int level) => MaxVictoryPointsPerLevel(level) is var width and > 0
        ? Scalar.Clamp01((battleCurrency - GetBattleCurrencyForCurrentLevel(level)) / (float)width)
        : 1;

    /// <summary>
    /// A player can claim the chest once if they were a member before it ended, even without any points of their own.
    /// </summary>
    public bool CanClaimChest(ClanChestInfo chest, ClanMemberInfo member) =>
        chest.ContributionOf(member.userId) is not { claimedChest: true } && member.joinedTimestamp < chest.endTime
        && GetLevelForBattleCurrency(chest.battleCurrency) > 0;
}
