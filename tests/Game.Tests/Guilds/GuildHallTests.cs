using System.Linq;
using Gloamcraft.Client;
using Gloamcraft.Protocol;
using Gloamcraft.Server;
using Gloamcraft.Server.Tests;

namespace Gloamcraft.Game.Tests;

/// <summary>Tests errors on the screens for finding, founding and leading a guild.</summary>
public sealed class GuildHallTests
{
    private static GuildsModel Guilds => GuildsModel.Instance;

    [Fact]
    public void Guild_search_waits_for_the_end_of_typing_uses_filters_and_survives_refusals() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(new PlayOptions { Pictures = false }).Wait("Battle");
        int Searches() => play.FaultInjector.Steps.Count(step => step == new ServerStep("world", Handlers.SearchGuilds.Code));

        play.OpenSearch().Tap("Bar/Field").Type("er").Wait("Ember Court").Wait("Lantern Keepers").Gone("Mossy Hollow");
        Assert.Equal(1, Searches());
        play.Tap("Bar/Filter").Tap("Filters/Location").Tap("International").Tap("Filters/Find").Gone("Ember Court")
            .Wait("Lantern Keepers");
        play.FaultInjector.Plan("world", Handlers.SearchGuilds.Code, FaultKind.Refuse);
        play.Tap("Bar/Field").Type("x").Until(() => Searches() == 3, "the search").Step(1).Gone("Bar/Spinner")
            .Wait("Lantern Keepers");

        play.FaultInjector.Plan("world", Handlers.JoinGuild.Code, FaultKind.Refuse);
        play.Tap("Lantern Keepers").Tap("Mark").Tap("Join").Wait("You could not join*").Back().Tap("Bar/Cancel")
            .Wait("Your bookmarks").Tap("Bar/Field").Type(" ").Home().OpenSearch().Wait("Your bookmarks");
        play.FaultInjector.Plan("chat", HandlerCodeChat.CHAT_LOGIN, FaultKind.Cut);
        play.Tap("Lantern Keepers").Tap("Join").PopupsAreGone().Say("Too early");
        Assert.Equal("Too early", play.Read("Desk/Input"));
        play.InGuildChat().Say("").Wait("Too early").Home().HasSettled();
    });

    [Fact]
    public void Recommended_guilds_are_updated_each_time_their_page_is_opened() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran().OpenGuilds().Wait("Lantern Keepers");

        play.ChangeOnServer(player => Guild.All(player.Transaction)
            .Single(guild => guild.Info.name == "Lantern Keepers").Info.name = "Night Owls");

        play.OpenGuilds().Wait("Night Owls");
    });

    [Fact]
    public void Page_can_be_opened_again_before_a_slow_server_has_recommended_guilds() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran().Home();
        play.DelayAnswer(Handlers.GetRecommendedGuilds.Code);

        play.Tap("Navigation/Guilds").Step(1).Home().Tap("Navigation/Guilds").Step(1);

        Assert.True(MainMenuController.IsOnGuildScreen);
    });

    [Fact]
    public void Page_can_be_opened_again_before_a_slow_server_has_deleted_a_refused_application() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran().OpenGuilds().Wait("Lantern Keepers").Home();
        play.ChangeOnServer(me =>
        {
            var guild = Guild.All(me.Transaction).Single(guild => guild.Info.type == ClanType.PrivateClan);
            return guild.Apply(me) && guild.AnswerApplication(me.Transaction.Find(guild.LeaderId)!, me.Id, false);
        });
        play.Until(() => Guilds.RejectedGuildJoinRequests.Any(), "the refusal");
        play.DelayAnswer(Handlers.ClearGuildJoinRequest.Code);

        play.Tap("Navigation/Guilds").Step(1).Home().Tap("Navigation/Guilds").Step(1);

        Assert.True(MainMenuController.IsOnGuildScreen);
    });

    [Fact]
    public void Search_can_be_changed_while_a_slow_server_is_searching() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran().OpenSearch().Tap("Bar/Field").Type("er").Wait("Ember Court");
        play.DelayAnswer(Handlers.SearchGuilds.Code);

        // Closing the filters starts a search without them.
        play.Tap("Bar/Filter").Wait("Filters/Find").Step(1).Tap("Bar/Filter").Gone("Filters/Find").Step(1);
        play.Tap("Bar/Filter").Step(1);

        Assert.True(play.Sees("Filters/Find"));
    });

    [Fact]
    public void Guild_that_no_longer_exists_disappears_from_invitations_and_bookmarks() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(new PlayOptions { Pictures = false }).Wait("Battle").Invited("Ember Court");
        play.Tap("GuildInvitePopup/Close").OpenSearch().Tap("Bar/Field").Type("Ember").Tap("Ember Court").Tap("Mark");
        play.Until(() => Guilds.BookmarkedGuilds.Count == 1, "the bookmark").OpenGuilds();

        play.ChangeOnServer(me =>
        {
            var guild = Guild.All(me.Transaction).Single(guild => guild.Info.name == "Ember Court");
            foreach (var member in guild.Members.ToList())
                guild.LeaveBeforeDeletion(me.Transaction.Find(member.userId)!);
            return guild.Members.Count;
        });

        play.Tap("View").Wait("That guild no longer exists.").Gone("*Ember Court*");
        Assert.Empty(Guilds.BookmarkedGuilds);
    });

    [Fact]
    public void Descriptions_of_computer_players_guilds_are_translated() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(new PlayOptions { Pictures = false }).Wait("Battle").Speak("vi_VN");
        var search = new GuildsSearchProvider();
        search.NewSearch("", "", true);
        play.Until(() => search.SearchResults.Count > 0, "the guilds");
        var guilds = search.SearchResults.Select(result => GuildInfoUtil.FromProto(result.clan!));
        Assert.All(guilds, guild => Assert.NotEqual(guild.Description, GuildTexts.Description(guild)));
    });

    [Fact]
    public void Button_that_changes_while_pressed_sends_no_second_request() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(new PlayOptions { Pictures = false }).Wait("Battle");
        play.OpenSearch().Tap("Bar/Field").Type("Midnight").Wait("Guilds found").Tap("Midnight Circle").Press("Join");
        var button = PopupManager.Instance.TopPopupAddon!.Transform.Find("Content/State")!.GetComponent<NGroup>()!;

        // The answer to the first click arrives while the button is pressed again.
        button.Dispatch(MouseEvents.OnClick, new ClickArgs(button, false, true, true));
        play.Wait("Request sent").Release();
        button.Dispatch(MouseEvents.OnPress, new PressArgs(button, true, default, true, true));

        // A missing sound would log an error, which ends the run.
        play.Step(1);
    });

    [Fact]
    public void Guild_can_be_created_for_gems_and_is_deleted_after_two_confirmations() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(new PlayOptions { Pictures = false }).Wait("Battle");
        var gems = play.ChangeOnServer(
            player => player.PayGold(player.Wallet.softCurrency - 999) ? player.Wallet.hardCurrency : 0);
        play.Step(1).OpenForm().Tap("Found/Button").Wait("Your guild needs a name.");
        play.Tap("Form/Name").Type("[ff0000]Red Owls of Doom").Tap("Form/Description").Type("Hoot").Tap("Found/Button");
        play.Tap("GuildConfirmationPopup/Found/Button").PopupsAreGone().InGuildChat();
        Assert.Equal("[ff0000]Red Owls", Guilds.MyGuild!.Name);
        Assert.Equal((999, gems - Models.Game.Settings.EconomySettings!.GoldToGems(1000)),
            (WalletModel.Instance.SoftCurrency.Amount, WalletModel.Instance.HardCurrency.Amount));

        play.Mates(1).OpenMembers().Tap("Leave").Tap("I see").Manage(1, "Demote").Wait("You cannot change your own role.");
        play.Manage(2, "Remove").Tap("AlertPopup/Confirm").Wait("1/1");
        play.Tap("Leave").Tap("AlertPopup/Confirm").Wait("Disband the guild?");
        Assert.True(Guilds.IsInGuild);
        play.Tap("Disband").PopupsAreGone().Home().HasSettled();
        Assert.True(Guilds.UserGuildEffort.WasInGuild);
    });

    [Fact]
    public void Double_click_on_promote_does_not_offer_to_hand_over_the_lead() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(new PlayOptions { Pictures = false }).FoundGuild("Testers").Mates(1).OpenMembers();
        play.Step(1).Tap("Expand#2").Step(0.5);
        var button = Target.Parse("Promote").Reach()!.Value;

        play.Tap(button).Step(0.3).Tap(button).Step(1);

        Assert.False(play.Sees("AlertPopup"));
    });

    [Fact]
    public void Member_is_removed_only_once_during_an_interruption() => FreshProgram.Run(() =>
    {
        using var play = StartWithWeakLine().FoundGuild("Testers").Mates(1).OpenMembers();

        play.TakeLineDown().Manage(2, "Remove").Tap("AlertPopup/Confirm").Step(1).Tap("Remove").Tap("AlertPopup/Confirm").Step(1);
        play.BringLineBack().Gone("Mate 1").Settle();

        Assert.Single(play.FaultInjector.Steps, step => step.Code == Handlers.SetNewRole.Code);
    });

    [Fact]
    public void Application_is_answered_only_once_during_an_interruption() => FreshProgram.Run(() =>
    {
        using var play = StartWithWeakLine().FoundGuild("Testers", ClanType.PrivateClan).Applicants(1).OpenMembers().Step(1);

        play.TakeLineDown().Tap("Accept").Step(1).Tap("Header/Back").PopupsAreGone().Step(1).OpenMembers().Step(1).Tap("Accept");
        play.BringLineBack().Until(() => Guilds.Members!.Count == 2, "the newcomer").Settle();

        Assert.Single(play.FaultInjector.Steps, step => step.Code == Handlers.RespondToJoinRequest.Code);
    });

    [Fact]
    public void Leaving_twice_during_an_interruption_is_no_failure() => FreshProgram.Run(() =>
    {
        using var play = StartWithWeakLine().JoinGuild().OpenOwnGuild();

        play.TakeLineDown().Tap("Leave").Tap("AlertPopup/Confirm").Step(1).Tap("Header/Back").PopupsAreGone().Step(1);
        play.Tap("Head/Mine").Tap("Leave").Tap("AlertPopup/Confirm").Step(1);
        play.BringLineBack().Until(() => !Guilds.IsInGuild, "the end of the membership").Settle().Step(0.5);

        Assert.False(play.Sees("You could not leave the guild."));
    });

    [Fact]
    public void Guild_can_be_edited_again_before_a_slow_server_has_saved_the_first_change() => FreshProgram.Run(() =>
    {
        using var play = StartWithWeakLine().FoundGuild("Testers").OpenOwnGuild().Tap("Mark");

        play.TakeLineDown().Tap("Form/Name").Type(" II").Tap("Form/Description").Type(" Come in.").Tap("Save").Gone("Save");
        play.Wait("Row/Testers II").Step(1);
        play.Tap("Mark").Tap("Type/Down").Tap("Save").Gone("Save").BringLineBack().Settle();

        var saved = play.ChangeOnServer(me => Guild.Of(me)!.Info);
        Assert.Equal(("All are welcome. Come in.", ClanType.ClosedClan), (saved.description, saved.type));
    });

    [Fact]
    public void Form_of_a_new_guild_opens_after_the_answer_and_keeps_its_texts_after_a_refusal() => FreshProgram.Run(() =>
    {
        using var play = StartWithWeakLine().OpenForm().Tap("Form/Name").Type("Owls").Tap("Form/Description").Type("Hoot");
        play.Tap("Found/Button").Wait("GuildConfirmationPopup").Step(1);
        play.FaultInjector.Plan("world", Handlers.CreateGuild.Code, FaultKind.Refuse);

        play.TakeLineDown().Tap("GuildConfirmationPopup/Found/Button").PopupsAreGone().Step(1).Tap("Create a guild").Step(1);
        Assert.False(PopupManager.Instance.IsAnyPopupOpened);

        play.BringLineBack().Wait("The guild could not be created.*").Tap("Create a guild").Tap("Found/Button");
        play.Tap("GuildConfirmationPopup/Found/Button").PopupsAreGone().InGuildChat();
        Assert.Equal(("Owls", "Hoot"), (Guilds.MyGuild!.Name, Guilds.MyGuild.Description));
    });

    [Fact]
    public void Profiles_link_to_guilds_and_removals_and_refusals_are_reported_once() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(new PlayOptions { Pictures = false }).Wait("Battle").JoinGuild();
        play.OpenMembers().Tap("Fenwick (bot)").Wheel("700,600", -6).Tap("Visit").Wait("Leave").Home();

        var stranger = play.ChangeOnServer(me => ComputerPlayers.Ids(me.Transaction)[^1]);
        void ShowStranger() => UserModel.Instance.FetchUserProfile(
            stranger, (user, effort) => UserDetailsPopup.Show(user!, effort, false));
        ShowStranger();
        play.Wait("Jory (bot)").Wheel("700,600", -6).Tap("UserDetailsPopup/Invite").Wait("You can only invite your friends.");
        play.Server.Befriend(UserModel.Instance.UserId, stranger);
        FriendsModel.Instance.AddUserFriends([stranger]);
        play.Until(() => FriendsModel.Instance.GetFriend(stranger) != null, "the friend").Home();
        ShowStranger();
        play.Wait("Jory (bot)").Wheel("700,600", -6).Tap("Invite");
        play.Until(() => Guilds.Members!.Count == 14, "the friend to come").Home();

        play.ChangeOnServer(me =>
        {
            var old = Guild.Of(me)!;
            var other = Guild.All(me.Transaction).Single(one => one.Info.type == ClanType.PrivateClan);
            return old.ChangeRole(me.Transaction.Find(old.LeaderId)!, me.Id, ClanRole.ClanOutcast) && other.Apply(me)
                && other.AnswerApplication(me.Transaction.Find(other.LeaderId)!, me.Id, false);
        });
        play.Until(() => !Guilds.IsInGuild, "the removal");
        Assert.Empty(GuildChatModel.Instance.AllOnlineMembers);
        play.Invited("Ember Court").Tap("GuildInvitePopup/Close").Tap("Navigation/Home").OpenGuilds();
        play.Wait("You were removed from Lantern Keepers.").Wait("Midnight Circle has declined*");
        // The server deletes a refused application when the player has seen it, although an invitation is shown above it.
        play.Until(() => play.ChangeOnServer(me => GuildAffairs.Of(me).Applications.Count) == 0, "the server to forget");
        play.Tap("Dismiss").Gone("Midnight Circle has declined*").Tap("View").Tap("See invitation").Tap("Decline");
        play.PopupsAreGone().Gone("Ember (bot)*").Tap("Navigation/Home").OpenGuilds();
        play.Wait("Mossy Hollow").Gone("You were removed*");
    });

    [Fact]
    public void Profile_opened_without_its_guild_loads_it() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(new PlayOptions { Pictures = false }).Wait("Battle").JoinGuild();
        var mate = Guilds.Members!.Find(member => member.userId != UserModel.Instance.UserId)!;
        UserDetailsPopup.Show(mate.userInfo!.ToUserInfo(), null, scrollToReplays: false);
        play.Wheel("700,600", -6).Tap("UserDetailsPopup/Visit").Wait("Leave");
    });

    [Fact]
    public void Answering_an_invitation_that_no_longer_exists_shows_a_message() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(new PlayOptions { Pictures = false }).Home().Invited("Ember Court").OpenGuilds();
        play.Tap("View").Tap("See invitation").Wait("Decline");
        ((List<GuildInvite>)Guilds.GuildInvites).Clear();
        play.Tap("Decline").Wait("The invitation could not be answered*");
    });

    [Fact]
    public void Badge_does_not_count_an_invitation_that_was_declined_in_the_popup() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(new PlayOptions { Pictures = false }).Home().Invited();
        play.Tap("GuildInvitePopup/Decline").Until(() => Guilds.GuildInvites.Count == 0, "the answer");
        Assert.Equal("", ChatPlay.Badge(NotificationType.GuildNotifications));
    });

    private static Play StartWithWeakLine() => Play.StartVeteran(new PlayOptions { HasWeakLine = true });
}
