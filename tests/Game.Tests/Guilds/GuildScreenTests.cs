using System.Linq;
using Gloamcraft.Client;
using Gloamcraft.Protocol;
using Gloamcraft.Server;
using static Gloamcraft.Client.NotificationType;
using static Gloamcraft.Game.Tests.ChatPlay;

namespace Gloamcraft.Game.Tests;

/// <summary>Tests the chat, the card requests and the chest of a guild with the mouse.</summary>
public sealed class GuildScreenTests
{
    [Fact]
    public void Chat_cannot_be_left_while_a_challenge_is_being_sent() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran().FoundGuild("Testers").Home().Tap("Navigation/Guilds").Tap("Desk/Challenge");
        play.FaultInjector.Plan("world", Handlers.CreateGuildFriendlyBattleRequest.Code, FaultKind.Lose);
        play.Tap("GuildFriendlyBattlePopup/Send").Tap("Navigation/Home").Step(1);
        Assert.False(play.CanPress("MainScreen/Battle"));
    });

    [Fact]
    public void Challenge_is_made_and_withdrawn_only_once_during_an_interruption() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(new PlayOptions { HasWeakLine = true }).FoundGuild("Testers").OpenGuilds();

        play.Tap("Desk/Challenge").TakeLineDown().Tap("GuildFriendlyBattlePopup/Send").PopupsAreGone().Step(1);
        Assert.False(play.Tap("Desk/Challenge").Step(1).Sees("GuildFriendlyBattlePopup"));

        play.BringLineBack().Wait("Withdraw").Step(1);
        play.TakeLineDown().Tap("Withdraw").Step(1).Tap("Desk/Challenge").Step(1).BringLineBack().Gone("Withdraw").Settle();

        Assert.Single(play.FaultInjector.Steps, step => step.Code == Handlers.CancelGuildFriendlyBattleRequest.Code);
    });

    private static GuildsModel Guilds => GuildsModel.Instance;

    [Fact]
    public void Mouse_wheel_over_a_short_chat_does_not_move_the_page() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran().FoundGuild("Owls").OpenGuilds().Wait("Desk/Challenge").Step(1);
        var place = VisibleGui.MiddleOf(Target.Parse("Desk/Challenge").Matches()[0]);
        play.Wheel("700,420", -10).Step(1);
        Assert.Equal(place, VisibleGui.MiddleOf(Target.Parse("Desk/Challenge").Matches()[0]));
    });

    [Fact]
    public void Unfinished_chat_message_is_kept_when_the_chat_is_reloaded() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran().JoinGuild().OpenGuilds().Tap("Desk/Input").Type("Who has an");
        var isThere = false;
        Guilds.GetGuild("", (_, _) => isThere = true);
        play.Until(() => isThere, "the guild");
        NavigationZL.Instance.LoadMainScene();
        play.Step(1).OpenGuilds().Wait("Desk/Challenge");
        Assert.Equal("Who has an", play.Read("Desk/Input"));
    });

    [Fact]
    public void Time_since_a_chat_message_is_updated_while_the_chat_is_open() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran().FoundGuild("Owls").Mates(1).OpenGuilds().Chatter(1);
        play.Wait("just now").Wait("a minute ago");
    });

    [Fact]
    public void Sign_about_computer_players_never_covers_a_message() => FreshProgram.Run(() =>
    {
        const string sign = "Feed/Computers";
        using var play = Play.StartVeteran().JoinGuild().OpenGuilds().Wait(sign);
        for (var line = 1; play.Sees(sign); line++)
        {
            Assert.True(line < 20, "The sign does not make room.");
            play.Say("Line " + line).Wait("Line " + line).Step(1);
            if (play.Sees(sign))
                Assert.True(EdgeOf("Container/ItemRenderer000", 0) > EdgeOf(sign, 1), $"It covers one of {line} lines.");
        }
        Assert.True(play.Sees("Line 1"), "The sign was hidden too late.");

        static float EdgeOf(string name, float down) => VisibleGui.PointIn(Target.Parse(name).Matches()[0], 0, down).y;
    });

    [Fact]
    public void Card_icons_of_a_large_request_do_not_cover_the_donate_button() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran().JoinGuild().Home().Tap("Navigation/Guilds").Tap("Pages/ItemRenderer001")
            .Wait("Wish/Donate").Step(1);
        Assert.Contains(Guilds.CardRequests!, request => request.requestedCount > 10);
        var end = VisibleGui.PointIn(Target.Parse("Wish/Donate").Matches()[0], 0, 0).x;
        var icons = Target.Parse("Given/Cards/ItemRenderer*").Matches();
        Assert.NotEmpty(icons);
        Assert.All(icons, icon => Assert.True(VisibleGui.PointIn(icon, 1, 0).x < end));
    });

    [Fact]
    public void Long_chat_uses_few_rows_and_leads_to_the_unread_messages() => FreshProgram.Run(() =>
    {
        using var play = StartOnMonday().FoundGuild("Owls").Mates(2).OpenGuilds().Say("first").Type("second\n").Wait("second");
        play.Home().Chatter(1000);
        Assert.Equal("red 1000", Badge(GuildNotifications));

        play.OpenGuilds().Wait("Line 1000");
        Assert.InRange(int.Parse(play.Read("Above")), 990, 997);
        Assert.Equal("", Badge(GuildChatNotifications));
        play.Tap("Above").Wait("New messages: 1000").Wait("Line 1").Wait("Below");
        Assert.InRange(SceneBehaviourProxy.FindObjectsOfType<GuildChatMessageRenderer>().Count, 5, 16);

        // New messages don't scroll the chat while the player reads old ones. Writing a message scrolls to the end.
        play.Step(1).Chatter(2, "Late {0}").Until(() => play.Read("Below") == "2", "the count of new lines");
        Assert.True(play.Sees("Line 1") && !play.Sees("New messages: 1000"));
        play.Tap("Desk/Input").Type("never mind").Back().Step(1).Say("mine").Wait("mine").Gone("Below");
        Assert.True(MainMenuController.IsOnGuildScreen);
        play.Step(1).Chatter(12, "Burst {0}").Wait("Burst 12");
        play.Step(1).Wheel("List/Panel", 10).Wait("Below").Wheel("List/Panel", -20).Gone("Below");
        Assert.DoesNotContain(Rows, row => row.msg!.Contains("never"));

        play.FaultInjector.Plan("chat", HandlerCodeChat.SEND_MESSAGE, FaultKind.Cut);
        play.Say("cut").Until(() => !GuildChatModel.Instance.IsInRoom, "the line to break").Say("late");
        play.InGuildChat().InGuild((_, me) =>
        {
            Post(me, ChatMessageType.BasicMessage, text: "From nobody");
            Post(me, ChatMessageType.MemberUpdateMessage + 100);
        }).Wait("From nobody").Wait("__clanbot__:");
        Assert.Equal(["Burst 12", "cut", "late", "From nobody"], Rows.Select(row => row.msg).TakeLast(4));
        Assert.Equal(Rows.Count, Rows.DistinctBy(row => row.msg).Count());
    });

    [Fact]
    public void Guild_screens_support_donations_friendly_battles_chest_and_removal() => FreshProgram.Run(() =>
    {
        using var play = StartOnMonday().OpenGuilds().Wait("Head/For you").JoinGuild().Wait("Not yet").Gone("Head/For you");
        var experience = UserModel.Instance.UserInfo.Experience;
        Assert.Equal("green 1", Badge(GuildCardDonationButtonNotifications));
        play.Tap("Head/Cards").Donate().Wait("1/*");
        Assert.Equal(experience + 1, UserModel.Instance.UserInfo.Experience);

        play.RequestCard("Archer").Tap("Head/Chat").Later(1.1)
            .Until(() => Badge(GuildCardDonationNotifications) == "red 3", "three gifts");
        play.Tap("Head/Cards").Wait("x3").Tap("Done").Maybe("Done").PopupsAreGone().Wait("3/40");
        Assert.Equal(("", false), (Badge(GuildCardDonationNotifications), play.CanPress("Head/Ask")));
        play.Tap("Wish/Info#3").Wait("3 of 40").Tap("Done").PopupsAreGone();

        play.Tap("Head/Chat").Tap("Desk/Challenge").Tap("Send").Wait("Who dares?").Tap("Head/Mine");
        Assert.False(PopupManager.Instance.IsAnyPopupOpened || play.CanPress("Navigation/Home") || play.CanPress("Head/Cards"));
        play.Tap("Withdraw").Gone("Who dares?");

        play.Later(3 * 24).Wait("Guild chest in").Tap("Right/Chest").Wait("Level 10 of 10 holds");
        play.Later(2 * 24).Wait("1.").Wait("2.").Back().Later(2 * 24).ClaimGuildChest();
        Assert.False(play.CanPress("Treasure") && play.Tap("Treasure").Step(1).Sees("OpenChestPopup"));
        play.Back().Wait("Not yet").Home().HasSettled();

        play.OpenGuilds().Tap("Desk/Challenge").Wait("GuildFriendlyBattlePopup").InGuild(RemovePlayer);
        play.Wait("Removed from your guild").Gone("GuildFriendlyBattlePopup").Tap("AlertPopup/Confirm")
            .Wait("You were removed from Lantern Keepers.").Gone("Head/Chat");
        Assert.Equal("", Badge(GuildNotifications));

        play.JoinGuild("Ember Court").Tap("Head/Mine").Wait("GuildInfoPopup").InGuild(RemovePlayer);
        play.Wait("Removed from your guild").Gone("GuildInfoPopup");
    });

    /// <summary>The server may announce the next chest before the client's clock reaches the end of this one.</summary>
    [Fact]
    public void Page_of_a_full_guild_chest_stays_when_the_next_one_is_announced() => FreshProgram.Run(() =>
    {
        using var play = StartOnMonday().JoinGuild().Later(5 * 24).OpenGuilds().Tap("Right/Chest").Wait("2.");
        var week = UnixTime.Week;
        var full = GuildsModel.Instance.CurrentChest!;
        GuildsModel.Instance.UpdateClanChestInfo(new ClanChestInfo
        {
            teaseTime = full.teaseTime + week,
            startTime = full.startTime + week,
            endTime = full.endTime + week,
        });
        Assert.True(play.Step(2).Sees("2."));
    });

    [Fact]
    public void Unfinished_chat_message_is_kept_during_a_friendly_battle() => FreshProgram.Run(() =>
    {
        using var play = StartOnMonday().JoinGuild().OpenGuilds().Tap("Desk/Challenge").Tap("Send");
        play.Tap("Desk/Write").Type("half a line").BattleStarted();
        // The dialog does not say "Paused", because the opponent continues to play.
        play.Tap("Timer/Pause").Wait("Leave the battle?").Tap("Buttons/Leave");
        play.Wait("Click to continue").Tap("BackgroundDisabler").Wait("half a line");
    });

    [Fact]
    public void Guild_screen_shows_shared_battles_notices_and_a_level_up_by_a_donation() => FreshProgram.Run(() =>
    {
        using var play = StartOnMonday().Fought(3);
        var user = UserModel.Instance;
        var levels = Models.Game.Settings.LevelSettings!;
        play.Climbed(0, levels.GetLevelExperienceRange(user.Level - 1).UpperBound - user.Experience - 1).JoinGuild().OpenGuilds();
        play.Tap("Head/Cards").Tap("Donate").Until(() => PopupManager.Instance.TopPopupAddon is LevelUpPopup, "the new level");
        play.Until(() => !play.Step(1).Back().Step(1).Sees("LevelUpPopup"), "its end").Gone("Wallet/Gold").Wait("Head/Mine");

        play.Tap("Head/Chat").InGuild((guild, me) =>
        {
            var leader = me.Transaction.Find(guild.LeaderId)!;
            guild.ChangeRole(leader, me.Id, ClanRole.ClanColeader);
            guild.ChangeRole(me, guild.Members.Last(member => member.role == ClanRole.ClanRegular).userId, ClanRole.ClanOutcast);
        }).Wait("You are now Co-leader.").Wait("Apprentice removed *");

        // One battle names no players, one was played under older rules, and one can be watched.
        UserModel.Instance.BattleHistory[1] = new BattleHistoryInfo();
        play.Shared(1).Shared(2).Shared(0).Tap("Head/Cards").Step(1).Tap("Head/Chat").Step(1);
        play.Tap("Watch#2").Wait(NLocalization.Get("battle_history_obsolete_title")).Tap("700,700");
        play.Tap("Watch#3").Wait("End of the replay");
    });

    [Fact]
    public void Cards_cannot_be_requested_again_before_the_answer() => FreshProgram.Run(() =>
    {
        using var play = StartOnMonday().JoinGuild().OpenGuilds().Tap("Head/Cards");
        play.DelayAnswer(Handlers.RequestCardRequest.Code);

        play.Tap("Head/Ask").Tap("CardDonationChoosePopup/Archer").Tap("Request").PopupsAreGone().Step(1);

        Assert.False(play.CanPress("Head/Ask"));
    });

    [Fact]
    public void Each_of_several_fast_clicks_donates_a_card() => FreshProgram.Run(() =>
    {
        using var play = StartOnMonday().JoinGuild().OpenGuilds().Tap("Head/Cards");
        var experience = UserModel.Instance.Experience;

        play.Tap("Donate").Step(0.2).Tap("Donate").Step(0.2).Tap("Donate");

        // The counters that receive the reward do not cover the tabs.
        var tabsEnd = VisibleGui.PointIn(Target.Parse("Pages/ItemRenderer002").Matches()[0], 1, 0).x;
        Assert.InRange(VisibleGui.PointIn(Target.Parse("Level/Star").Matches()[0], 0, 0).x, tabsEnd, 2 * tabsEnd);
        play.Until(() => UserModel.Instance.Experience == experience + 3, "three points");
    });

    [Fact]
    public void Donor_receives_the_experience_even_if_the_menu_closes_first() => FreshProgram.Run(() =>
    {
        using var play = StartOnMonday().JoinGuild().OpenGuilds().Tap("Head/Cards");
        var experience = UserModel.Instance.Experience;
        play.DelayAnswer(Handlers.DonateCardRequest.Code, 2);
        play.Tap("Donate").ReopenMenu().Until(() => UserModel.Instance.Experience == experience + 1, "the first point");

        play.OpenGuilds().Tap("Head/Cards").Tap("Donate")
            .Until(() => SceneBehaviourProxy.FindObjectsOfType<FlyingCurrency>().Count > 0, "the second point to fly")
            .ReopenMenu();
        Assert.Equal(experience + 2, UserModel.Instance.Experience);
    });

    [Fact]
    public void Guild_functions_unlock_by_player_level_and_chest_points_are_shown_level_by_level() => FreshProgram.Run(() =>
    {
        var friday = new DateTime(2030, 1, 11, 9, 0, 0, DateTimeKind.Utc);
        using var play = Play.StartVeteran(new PlayOptions { Pictures = false, Date = friday });
        var rules = GuildsModel.GuildSettings;
        var level = UserModel.Instance.Level;
        rules.LevelToUnlockGuilds = rules.LevelToUnlockDonations = rules.LevelToUnlockChests = level + 1;
        play.OpenGuilds().Wait($"Guilds open at level {level + 1}.*").Wait("Wallet/Gold");
        Assert.False(play.Sees("Head/Search") || play.Sees("Bar/Field"));

        rules.LevelToUnlockGuilds = level;
        play.FoundGuild("Owls").OpenGuilds().Tap("Right/Chest").Wait("* you can help to fill the guild chest.");
        play.Tap("Head/Cards").Wait($"From level {level + 1} on you can ask *").Gone("Wallet/Gold");
        Assert.False(play.Sees("Head/Ask"));

        rules.LevelToUnlockChests = level;
        play.Tap("Head/Chat").Wait("0/5").InGuild((guild, me) => guild.AddChestPoints(Enumerable.Repeat(me.Id, 18)));
        play.Wait("+5").Wait("1/10").Wait("+10").Wait("2/10").Wait("+3").Wait("3/15");
        play.InGuild((guild, me) => guild.AddChestPoints(Enumerable.Repeat(me.Id, 1000))).Wait("+12").Wait("10/10").Wait("Full!");
    });

    private static Play StartOnMonday() =>
        Play.StartVeteran(new PlayOptions { Pictures = false, Date = new DateTime(2030, 1, 7, 9, 0, 0, DateTimeKind.Utc) });

    private static void Post(Player me, ChatMessageType type, string? text = null)
    {
        var message = new ChatMessage { type = (int)type, msg = text, senderId = GuildChatModel.BotUserId, time = (ulong)me.Now };
        me.Transaction.Server.Chat.Say(me.Transaction, me.Info.clanTag!, message);
    }

    private static void RemovePlayer(Guild guild, Player me) =>
        guild.ChangeRole(me.Transaction.Find(guild.LeaderId)!, me.Id, ClanRole.ClanOutcast);
}
