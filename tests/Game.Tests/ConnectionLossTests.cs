using System.Globalization;
using System.Linq;
using Gloamcraft.Protocol;
using Gloamcraft.Server;
using static Gloamcraft.Game.Tests.BattlePlay;
using static Gloamcraft.Game.Tests.ChatPlay;

namespace Gloamcraft.Game.Tests;

/// <summary>
/// Tests that players notice nothing if the connection is down for up to twenty seconds, and can log in again when their session
/// has ended.
/// </summary>
public sealed class ConnectionLossTests
{
    private static readonly PlayOptions WeakLine = new() { Pictures = false, HasWeakLine = true };

    [Fact]
    public void Message_about_an_ended_session_returns_until_the_player_logs_out() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(WeakLine).CutLine().Step(1);
        PopupManager.Instance.TopPopupAddon!.Close(forceClose: true);
        play.Step(3).Tap("SessionEndedPopup/Confirm")
            .Until(() => LoginModel.Instance.IsLoggedIn && Play.Scene == "MainMenu", "the next login").Step(3);
        Assert.False(PopupManager.Instance.IsAnyPopupOpened);
    });

    [Fact]
    public void Logout_cancels_the_opening_of_the_main_menu() => FreshProgram.Run(() =>
    {
        var scenes = new List<string>();
        using var play = Play.Start(WeakLine with { Veteran = true })
            .Until(() => LoginModel.Instance.IsLoggedIn && !Client.AudioInitializer.IsInitialized, "the menu's sounds");
        Platform.Scenes.SceneLoaded += (scene, _) => scenes.Add(scene.Name);

        play.CutLine().Tap("SessionEndedPopup/Confirm").Until(() => Play.Scene == "MainMenu", "the next login").Step(3);

        Assert.Equal(["NetworkProblems", "Root", "Login", "NetworkProblems", "MainMenu"], scenes);
    });

    [Theory]
    [InlineData(2, true)]
    [InlineData(20, true)]
    [InlineData(20, false)]
    public void Purchases_around_a_connection_loss_happen_once(double seconds, bool isNoticed) => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(WeakLine);
        var wallet = WalletModel.Instance;
        var login = LoginModel.Instance.Secret;
        var gold = wallet.SoftCurrency.Amount;
        var gems = wallet.HardCurrency.Amount;
        var pack = ShopModel.Instance.GetGoldOffers()[0];

        ShopModel.Instance.BuyGoldOffer(pack);
        play.TakeLineDown(isNoticed).Step(1);
        ShopModel.Instance.BuyGoldOffer(pack);
        play.Step(seconds - 1).BringLineBack()
            .Until(() => wallet.SoftCurrency.Amount >= gold + 2 * pack.GoldAmount, "both purchases").Settle();

        Assert.Equal(
            (gold + 2 * pack.GoldAmount, gems - 2 * pack.PriceInGems, login, false),
            (wallet.SoftCurrency.Amount, wallet.HardCurrency.Amount, LoginModel.Instance.Secret,
                PopupManager.Instance.IsAnyPopupOpened));
        play.TakeStock();
    });

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Battle_waits_for_a_lost_connection_and_catches_up(bool isNoticed) => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(WeakLine).DisarmBots().Tap("Battle").Fight(8);
        var battle = Master.Simulator!;
        var ticks = battle.NumberOfTicksDone;

        play.TakeLineDown(isNoticed).Fight(20).BringLineBack().Fight(8);
        Assert.Same(battle, Master.Simulator);
        Assert.True(battle.NumberOfTicksDone > ticks + 20 * 26, $"Only {battle.NumberOfTicksDone - ticks} ticks have run.");

        play.Fight().LeaveThrough("Victory!");
        var result = play.LastResult!;
        Assert.Equal(result.Winner, play.RecordingOf(result.BattleId).battleHistoryInfo!.winner);
    });

    [Fact]
    public void Match_found_while_the_connection_is_lost_can_still_be_played() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(WeakLine);
        using var rival = play.MeetRival();
        play.TakeLineDown(isNoticed: false).Meanwhile(rival.Enter).Step(5).BringLineBack().BattleStarted();
    });

    [Fact]
    public void Guild_challenge_accepted_while_the_connection_is_lost_leads_to_a_battle() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(WeakLine).JoinGuild().OpenGuilds().Tap("Desk/Challenge").Tap("Send").Step(1);
        play.BeWithoutLine(20).BattleStarted();
    });

    [Theory]
    [InlineData(4)]
    [InlineData(20)]
    public void Battle_that_ends_while_the_connection_is_lost_still_shows_its_end(double seconds) => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(WeakLine);
        using var rival = play.MeetRival();
        play.Meanwhile(rival.Enter).BattleStarted().Fight(25);

        play.TakeLineDown().Meanwhile(rival.Surrender).Step(0.5).Meanwhile(() => rival.Finish(Master.UserPlayerOwner))
            .Step(seconds).BringLineBack().LeaveThrough("Victory!").TakeStock();
    });

    [Fact]
    public void History_and_rewards_are_there_before_the_report_of_the_battle_arrives() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran().DisarmBots();
        play.FaultInjector.Plan("battles", MessageCodeZL.FINISH_BATTLE, FaultKind.Cut, times: 1000);

        play.Tap("Battle").Fight().Wait("Victory!").Wait("Click to continue").Tap("700,60").Gone("BattleEndedPopup").Home()
            .Until(() => UserModel.Instance.BattleHistory.Count > 0, "the battle in the history")
            .TapSlot(0).Tap("Start unlocking").Wait("Finish").TakeStock();
    });

    [Theory]
    [InlineData(2, true)]
    [InlineData(20, true)]
    [InlineData(20, false)]
    public void Chat_messages_around_a_connection_loss_arrive_once(double seconds, bool isNoticed) => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(WeakLine).FoundGuild("Owls").Mates(1).OpenGuilds();
        var heard = ListenAsMate(play);

        // The second "gg" does not reach the server.
        play.Say("gg").Wait("gg").TakeLineDown(isNoticed: false).Say("gg").TakeLineDown(isNoticed).Say("Hello?")
            .Step(seconds).BringLineBack().Say("Back!").Wait("Back!").InGuildChat();
        // The third one does, but its confirmation is lost.
        play.TakeLineDown(isNoticed: false).Say("gg").TakeLineDown().ChangeOnServer(me =>
        {
            var line = new ChatMessage { msg = "gg", senderId = $"{me.Id}", time = (ulong)me.Now };
            me.Transaction.Server.Chat.Say(me.Transaction, me.Info.clanTag!, line);
            return line;
        });
        play.Say("Bye").BringLineBack().Wait("Bye").InGuildChat();

        string[] said = ["gg", "gg", "Hello?", "Back!", "gg", "Bye"];
        Assert.Equal(said, Rows.Where(row => row.type == (int)ChatMessageType.BasicMessage).Select(row => row.msg));
        Assert.Equal(said, heard);
    });

    /// <summary>This seed begins with breaks of 17 and 20 seconds, with almost no time between them.</summary>
    [Fact]
    public void Client_reconnects_on_a_connection_that_breaks_repeatedly() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(WeakLine).WeakenLine(11032).Step(60);

        Assert.False(PopupManager.Instance.IsAnyPopupOpened);
    });

    [Fact]
    public void Connection_loss_icon_is_shown_above_every_screen_also_after_a_battle() => FreshProgram.Run(() =>
    {
        const string Sign = "NetworkProblems/Sign";
        using var play = Play.StartVeteran(WeakLine).Practice().BattleStarted().Win().LeaveThrough("Victory!");

        play.TakeLineDown().Wait(Sign).Tap("Battle").Wait(Waiting);

        Assert.True(DepthOf(Sign) > DepthOf(Waiting));
    });

    [Fact]
    public void Sign_is_shown_while_a_click_is_unanswered_but_not_for_other_slow_requests() => FreshProgram.Run(() =>
    {
        const string Sign = "NetworkProblems/Sign";
        using var play = Play.StartVeteran().GiveChest("Gold", "Ready").Settle();
        var changes = new List<bool>();
        play.Framed += () =>
        {
            if (play.Sees(Sign) != changes.LastOrDefault())
                changes.Add(!changes.LastOrDefault());
        };

        play.DelayAnswer(Handlers.GetUserInfo.Code, 20);
        var isAnswered = false;
        Handlers.GetUserInfo.Ask(new GetUserInfoRequest(), _ => isAnswered = true);
        play.Until(() => isAnswered, "the answer to the request that nobody waits for");
        Assert.Empty(changes);

        play.DelayAnswer(MessageCodeZL.OPEN_CHEST, 20).TapSlot(0).Wait(Sign).Wait("OrbOpeningPopup").Step(1);
        Assert.Equal([true, false], changes);
    });

    private static int DepthOf(string what) => Target.Parse(what).Matches()[0].PanelThatDrawsMe!.depth;

    /// <summary>Records the chat for another member, whose connection does not break.</summary>
    private static List<string?> ListenAsMate(Play play)
    {
        var heard = new List<string?>();
        var session = new Session();
        var room = GuildsModel.Instance.MyGuild!.Tag;
        var mate = GuildsModel.Instance.Members![1].userId;
        session.Subscribe(HandlerCodeChat.NEW_MESSAGE_BROADCAST, (_, news) =>
        {
            if (news is NewMessageBroadcast { msg: { type: (int)ChatMessageType.BasicMessage } line })
                heard.Add(line.msg);
        });
        session.Connect(
            "127.0.0.1", play.Server.ChatPort, new SessionSettings(), new ChatSerializationStrategy(), useNagle: false);
        play.Until(() => session.IsConnected, "the mate's line");
        var isIn = false;
        session.Send(HandlerCodeChat.CHAT_LOGIN, new ChatLoginRequest
        {
            userId = mate.ToString(CultureInfo.InvariantCulture),
            roomId = room,
            pass = play.Server.Chat.PasswordFor(room, mate),
        }, (_, answer) => isIn = answer is ChatLoginResponse { history: not null });
        play.Until(() => isIn, "the mate");
        return heard;
    }
}
