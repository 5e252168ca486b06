using System.Text.Json.Nodes;
using System.Threading.Tasks;
using Gloamcraft.Client;
using Gloamcraft.Protocol;
using Gloamcraft.Server.Tests;

namespace Gloamcraft.Game.Tests;

/// <summary>Steps that several tests of battles use.</summary>
internal static class BattlePlay
{
    public const string Waiting = "WaitingRoot";
    public const string LostConnection = "Connection lost";

    /// <summary>
    /// The server does not keep sessions whose connection breaks, so the client has to log in again after each break.
    /// </summary>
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

    /// <summary>
    /// Waits for the title, closes the result with a click, and checks that the menu shows nothing of the battle.
    /// </summary>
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

    /// <summary>Closes the menu and opens it again, as a battle does.</summary>
    public static Play ReopenMenu(this Play play)
    {
        NavigationZL.Instance.LoadScene(ScenesZL.BattleToMain, null, sync: true);
        return play.Until(() => Play.Scene != "MainMenu", "the menu to go").IsBackInMenu();
    }

    /// <summary>Adds a second player, who is matched with the first and then does nothing.</summary>
    public static TestBattler MeetRival(this Play play)
    {
        var rival = new TestBattler(play.Server, "Rival", useDatagrams: false);
        play.Tap("Battle").Until(() => play.FaultInjector.Steps.Contains(new("world", MessageCodeZL.FIND_BATTLE)), "the search");
        rival.Seek();
        return rival;
    }

    /// <summary>Runs the action on another thread while frames, and with them the server's clock, continue.</summary>
    public static Play Meanwhile(this Play play, Action action)
    {
        var doing = Task.Run(action);
        play.Until(() => doing.IsCompleted, "the other player");
        doing.GetAwaiter().GetResult();
        return play;
    }

    /// <summary>
    /// Records the battle's hash after each frame, by the number of ticks, for all battles that start from now on.
    /// </summary>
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
