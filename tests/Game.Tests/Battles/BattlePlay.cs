using System.Text.Json.Nodes;
using System.Threading.Tasks;
using Gloamcraft.Client;
using Gloamcraft.Protocol;
using Gloamcraft.Server.Tests;

namespace Gloamcraft.Game.Tests;

/// <summary>The stretches of road that the tests of battles share.</summary>
internal static class BattlePlay
{
    public const string Waiting = "WaitingRoot";
    public const string LostConnection = "Connection lost";

    /// <summary>At a server that keeps no sessions whose line breaks: then each break ends in a new login.</summary>
    public static PlayOptions PlainSessions => new()
    {
        Pictures = false,
        AtServer = static options =>
        {
            var settings = JsonNode.Parse(options.GeneralSettings)!.AsObject();
            Assert.True(settings.Remove("ServerCommunication"));
            return options with { GeneralSettings = settings.ToJsonString() };
        },
    };

    public static BattleMaster Master => BattleMaster.Instance;

    /// <summary>Sees the title, clicks it away, and finds the menu with nothing of the battle left.</summary>
    public static Play LeaveThrough(this Play play, string title) =>
        play.Wait(title).Wait("Click to continue").Tap("700,60").IsBackInMenu();

    public static Play IsBackInMenu(this Play play)
    {
        play.Until(() => Play.Scene == "MainMenu" && !play.Sees(Waiting), "the menu").Home();
        Assert.Null(Master.Simulator);
        Assert.True(BattleModel.Instance.IsReadyToStart(false));
        Assert.False(SessionZl.BattleServer.IsConnected || UdpSession.Instance.Connected);
        return play;
    }

    /// <summary>A second player, who is matched with the first and has done nothing since.</summary>
    public static TestBattler MeetRival(this Play play)
    {
        var rival = new TestBattler(play.Server, "Rival", useDatagrams: false);
        play.Tap("Battle").Until(() => play.FaultInjector.Steps.Contains(new("world", MessageCodeZL.FIND_BATTLE)), "the search");
        rival.Seek();
        return rival;
    }

    /// <summary>Frames go on, and with them the server's time, while somebody else waits for the server.</summary>
    public static Play Meanwhile(this Play play, Action deed)
    {
        var doing = Task.Run(deed);
        play.Until(() => doing.IsCompleted, "the other player");
        doing.GetAwaiter().GetResult();
        return play;
    }

    /// <summary>The state after the last tick of each frame, by the number of ticks, of the battles shown from now on.</summary>
    public static Dictionary<long, int> NoteStates(this Play play)
    {
        var states = new Dictionary<long, int>();
        play.Framed += () =>
        {
            if (Master is { HasTicks: true, Simulator: { BattleHasEnded: false } battle })
                states[battle.NumberOfTicksDone] = BitConverter.ToInt32(Master.Serializator!.SerializeAndHash(battle));
        };
        return states;
    }
}
