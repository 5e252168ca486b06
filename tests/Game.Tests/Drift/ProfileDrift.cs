using Gloamcraft.Client;
using Gloamcraft.Server;

namespace Gloamcraft.Game.Tests;

/// <summary>Actions for the player's rating and wallet, battles, and waiting.</summary>
internal sealed class ProfileDrift : DriftArea
{
    private static UserModel User => UserModel.Instance;

    /// <summary>Wins two of three battles. The last steps are usually done by the main screen.</summary>
    [DriftAction(10)]
    public bool Fight()
    {
        var hasWon = Random.Next(3) > 0;
        var wasOvertime = Random.Next(2) == 0;
        var gold = WalletModel.Instance.SoftCurrency.Amount;
        var stake = Run.AtServer(player => UnplayedBattle.Settle(player, hasWon, wasOvertime: wasOvertime));
        var result = new BattleEndArgs
        {
            IsMultiplayer = true,
            HasRewards = true,
            UserIsWinner = hasWon,
            WasOvertime = wasOvertime,
            Chest = hasWon ? stake.winChest : null,
            PotentialRatingDiff = hasWon ? stake.winRatingChange : stake.loseRatingChange,
            RatingDiffOvertime = hasWon ? stake.winRatingChangeOvertime : stake.loseRatingChangeOvertime,
        };
        BattleMaster.Instance.Dispatch(BattleEvents.BattleEnded, result);
        User.AddRatingOnClient(result.RealRatingDiff);
        if (hasWon)
            VictoryChestModel.Instance.AddVictoryPoints(1);
        Run.AwaitServer();
        Assert.Equal(hasWon ? Math.Min(stake.winGold, result.RemainingGoldCap) : 0,
            WalletModel.Instance.SoftCurrency.Amount - gold);
        return true;
    }

    /// <summary>
    /// Waits for some time. All timers last a multiple of a quarter of an hour. Each wait ends a little later within its hour
    /// than the one before, so that no timer ends between the server's check of the clock and the client's.
    /// </summary>
    [DriftAction(2)]
    public bool Wait()
    {
        Run.Play.Later(Random.Next(1, 12) + 10.0 / TimeUtils.SecondsInHour);
        return true;
    }

    [DriftAction]
    public bool ChangeNameAndAvatar()
    {
        var avatars = Models.Game.Settings.LevelSettings!.UnlockedAvatars(User.Level);
        User.UpdateAvatar(avatars[Random.Next(avatars.Count)]);
        User.UpdateUserName(OneOf(["Morwen", "x", "Old Tom", " Ilse ", "a<b>c"])!, null);
        return true;
    }
}
