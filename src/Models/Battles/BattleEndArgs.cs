using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>The result of a battle and the player's rewards.</summary>
public sealed class BattleEndArgs : Battle.BattleEndArgs
{
    /// <summary>Creates a result without a battle, for test commands and previews.</summary>
    public BattleEndArgs()
    {
    }

    public BattleEndArgs(BattleSimulator simulator, CreepOwner winner)
        : base(simulator, winner)
    {
        if (simulator.UserPlayer == null)
            return;
        ReadPlayers(simulator.BattleData, simulator.UserPlayerOwner);
        ReadRewards(simulator.BattleData);
        if (UserIsWinner && !BattleRewardRules.PaysWinner(simulator.BattleData.GameType, simulator.CurrentGameTimeMilliseconds))
            RemoveRewards();
    }

    public static bool IsChestEventUnlocked =>
        UserModel.Instance.Level >= SettingsProvider.DefaultProvider.GuildSettings?.LevelToUnlockChests;

    public UserInfo OpponentUserInfo { get; set; } = UserInfo.NullUser;

    /// <summary>
    /// True when the player wants to start the next battle as soon as the rewards for this one have been granted.
    /// </summary>
    public bool GoesOn { get; set; }

    public bool IsVip { get; set; }
    public bool WasVip { get; set; }

    /// <summary>The chest for the winner. It is set even if there is no free slot for it.</summary>
    public ChestInfo? Chest { get; set; }
    public bool ChestStockFull { get; set; }

    /// <summary>Limited to the gold that the player can still earn today.</summary>
    public int GoldTotal { get; set; }
    public int RemainingGoldCap { get; set; } = WalletModel.Instance.GoldCapRemaining;

    /// <summary>In server time.</summary>
    public long GoldCapResetTimestamp { get; set; } = WalletModel.Instance.GoldCapTimeReset;

    /// <summary>In local time.</summary>
    public DateTime GoldCapResetDate { get; set; }

    /// <summary>The rating change if the battle ends within the regular time.</summary>
    public int PotentialRatingDiff { get; set; }
    public int RatingDiffOvertime { get; set; }
    public int RealRatingDiff => WasOvertime ? RatingDiffOvertime : PotentialRatingDiff;
    public bool GotGuildChestPoint { get; set; }

    private void RemoveRewards()
    {
        Chest = null;
        GoldTotal = PotentialRatingDiff = RatingDiffOvertime = 0;
        IsMultiplayer = IsLiveEvent = GotGuildChestPoint = false;
    }

    private void ReadPlayers(BattleInitializationData data, CreepOwner userSide)
    {
        OpponentUserInfo = data.GetPlayerData(CreepOwnerUtil.GetOpposite(userSide))?.UserInfo as UserInfo ?? UserInfo.NullUser;
        IsVip = data.GetPlayerData(userSide)?.UserInfo is UserInfo { IsVip: true };
        WasVip = VipModel.Instance.WasVip;
    }

    private void ReadRewards(BattleInitializationData data)
    {
        Chest = UserIsWinner ? data.WinChestInfo : null;
        ChestStockFull = ChestModel.Instance.ChestStockFull;
        // If the opponent's client is ahead, the wallet already lacks the gold that this battle has paid.
        RemainingGoldCap = Math.Max(RemainingGoldCap, data.GoldCap);
        GoldTotal = Math.Min(UserIsWinner ? data.WinGold : 0, RemainingGoldCap);
        if (SessionZl.GameworldServer.ServerClock is { } clock)
            GoldCapResetDate = new ServerTime(GoldCapResetTimestamp).ToLocalTime(clock);
        PotentialRatingDiff = UserIsWinner ? data.WinRating : data.LoseRating;
        RatingDiffOvertime = UserIsWinner ? data.WinRatingOvertime : data.LoseRatingOvertime;
        GotGuildChestPoint = UserIsWinner && IsMultiplayer && IsChestEventUnlocked && GuildsModel.Instance.IsGuildChestInProgress;
    }
}
