using System.Threading;

namespace Gloamcraft.Game.Tests;

public sealed class FirstMatchTests
{
    [Fact]
    public void New_player_gets_a_bot_within_seconds_and_keeps_the_rewards() => FreshProgram.Run(() =>
    {
        using var play = Play.Start(new PlayOptions { Pictures = false }).Wait("MainMenu");
        var run = new DriftRun(play, 1);
        var gold = WalletModel.Instance.SoftCurrency.Amount;
        var id = UserModel.Instance.UserId;
        play.Tap("Battle").Until(() => play.Server.MatchMaker.IsWaiting(id), "a place in the queue").Step(6);
        // The game's clock stands still during this wait.
        Assert.True(SpinWait.SpinUntil(() => play.Server.Battles.ParticipantOf(id) != null, Hang.Limit));
        play.Fight().BattleEnded().LeaveThrough("BattleEndedPopup").Step(5);

        var result = play.LastResult!;
        Assert.Equal(gold + result.GoldTotal, WalletModel.Instance.SoftCurrency.Amount);
        Assert.Equal(result.UserIsWinner ? 1 : 0, ChestModel.Instance.NumberOfChests);
        var held = ClientState.Of(play);
        run.RestartServerAndLogIn();
        Assert.Equal(held, ClientState.Of(play));
    });
}
