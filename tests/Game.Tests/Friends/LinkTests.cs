using Gloamcraft.Client;
using Gloamcraft.Platform;
using Gloamcraft.Protocol;
using Gloamcraft.Server;

namespace Gloamcraft.Game.Tests;

public sealed class LinkTests
{
    private const string Button = "Friends/Link", Join = "Friends/Join the circle", Joined = "My circle";

    private static SocialNetworkModel Networks => SocialNetworkModel.Instance;
    private static bool IsLinked => Networks.IsUserLinkedWithSocilaNetworkOnServer(SocialNetworkType.FACEBOOK);

    [Fact]
    public void Linking_a_circle_account_works_after_any_failure() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran().Tap("Header/Settings");

        // If the player cancels, no message appears.
        play.Tap(Button).Wait("CircleSignInPopup").Tap("CircleSignInPopup/Close").Gone("CircleSignInPopup").Step(1).Wait(Join);
        Assert.False(play.Sees("AlertPopup"));

        play.FaultInjector.Plan("world", HandlerCode.LINK_REQUEST, FaultKind.Refuse);
        play.Tap(Button).SignIn("Ada", Play.CircleWord).Tap("AlertPopup/Confirm");
        Assert.False(IsLinked);
        play.Tap(Button).Step(1);
        if (play.Sees("CircleSignInPopup"))
            play.SignIn("Ada", Play.CircleWord);
        play.Wait(Joined).Home().OpenFriends().Wait("Nobody else*").Wait($"*{Play.CircleWord}");

        play.FaultInjector.Plan("world", HandlerCode.UNLINK_REQUEST, FaultKind.Refuse);
        play.Tap(Joined).Tap("CircleMemberPopup/Leave").Tap("AlertPopup/Confirm").Wait("The Lantern Circle does not answer*");
        Assert.True(Services.SocialNetwork.IsLoggedIn && IsLinked);

        play.Tap("CircleMemberPopup/Leave").Tap("AlertPopup/Confirm").Until(() => !IsLinked, "the unlink");
        play.Wait("Join the circle").Gone("Nobody else*");
        Assert.False(Services.SocialNetwork.IsLoggedIn);
    });

    [Fact]
    public void Circle_can_be_left_while_a_slow_server_lists_the_friends() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(new PlayOptions { Pictures = false }).JoinCircle("Ada").OpenFriends().Wait(Joined);
        play.FaultInjector.Plan(new("web", 0), new Fault(FaultKind.Delay) { Time = TimeSpan.FromSeconds(3) }, times: 2);
        play.DelayAnswer(HandlerCode.UNLINK_REQUEST)
            .Until(() => Networks.IsChanging(SocialNetworkType.FACEBOOK), "the next list");

        for (var attempt = 0; attempt < 2; attempt++)
        {
            play.Tap(Joined).Tap("CircleMemberPopup/Leave").Tap("AlertPopup/Confirm").Step(1);
            Assert.False(play.Sees("The Lantern Circle does not answer*"));
            play.Tap("CircleMemberPopup/Close").Step(6);
        }
        play.Wait("Join the circle");
    });

    [Fact]
    public void Failed_link_is_not_explained_during_matchmaking() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(new PlayOptions { Pictures = false });
        play.Server.RegisterMember("Ada");
        play.DelayAnswer(HandlerCode.LINK_REQUEST, seconds: 4)
            .OpenFriends().Tap("Join the circle").SignIn("Ada", Play.CircleWord);

        play.Home().Tap("Battle").Wait("Cancel")
            .Until(() => !Networks.IsChanging(SocialNetworkType.FACEBOOK), "the refusal");
        Assert.False(play.Step(0.5).Sees("AlertPopup"));

        play.Tap("Cancel").Wait("Load the other player?");
    });

    [Fact]
    public void Circle_dialog_reports_errors_and_keeps_the_typed_text() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran().JoinCircle("Ada").Tap("Header/Settings").Tap(Button);
        play.Write("Word/Text", "owls").Tap("CircleMemberPopup/Change").Wait("A circle word needs at least 8 characters.");
        play.Write("Word/Text", "owls by day").Tap("CircleMemberPopup/Change").Wait("This is your circle word now.");
        play.Tap("CircleMemberPopup/Close");

        // The player is signed out, as when the server no longer accepts the token.
        Services.SocialNetwork.LogOut();
        play.Back().Tap("Header/Settings").Tap(Button).Wait("CircleSignInPopup").Write("Password/Text", "a wrong one\\n");
        play.Tap("CircleSignInPopup/SignIn").Wait("This name is taken*");
        Assert.Equal("Ada", play.Read("Name/Text"));
        play.SignIn("Ada").Wait(Joined);
    });

    [Fact]
    public void Player_whose_circle_member_was_deleted_is_asked_to_sign_in() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        ((ICircle)Services.SocialNetwork).Enter("Ada", Play.CirclePassword, Play.CircleWord, mayCreate: true, static _ => { });
        play.Until(() => Services.SocialNetwork.IsLoggedIn, "the member");
        play.Server.World.Transact(
            transaction => transaction.Feature<Circle>().Members.Remove(Services.SocialNetwork.PlayerId));
        play.Tap("Header/Settings").Tap(Button).Wait("CircleSignInPopup");
    });

    [Fact]
    public void Signing_in_again_keeps_the_circle() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(new PlayOptions { Pictures = false }).JoinCircle("Ada");
        byte[] Word() => play.Server.World.Transact(
            static transaction => transaction.Feature<Circle>().Members.Named("Ada")!.Word);
        var before = Word();
        Services.SocialNetwork.LogOut();
        play.Tap("Header/Settings").Tap(Button).Wait("CircleSignInPopup").SignIn("Ada").Wait(Joined);
        Assert.Equal(before, Word());
    });

    [Fact]
    public void Second_link_request_is_ignored_and_another_name_replaces_the_old_link() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran().JoinCircle("Ada");
        Services.SocialNetwork.LogOut();
        var ends = 0;
        Networks.Subscribe(SocialNetworkModel.OnLinkingDone, () => ends++);
        play.Tap("Header/Settings").Tap(Button).Wait("CircleSignInPopup");
        Networks.LinkAndLoginWithSocialNetwork(SocialNetworkType.FACEBOOK, linkUser: true);
        play.Step(1).SignIn("Bea", Play.CircleWord).Wait(Joined);

        Assert.Equal(1, ends);
        var identities = play.Server.Accounts.IdentitiesOf(UserModel.Instance.UserId);
        identities.RemoveAll(identity => identity.snType != SocialNetworkType.FACEBOOK);
        Assert.Equal(Services.SocialNetwork.PlayerId, Assert.Single(identities).snId);
    });

    [Fact]
    public void Challenge_by_a_new_friend_is_not_reported_as_a_circle_error() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(new PlayOptions { Pictures = false }).JoinCircle("Ada").Tap("Header/Settings");
        play.Wait(Joined).Challenged("Bea").Wait("ChallengeHint").Step(1).Wait(Joined);
        Assert.False(play.Sees("AlertPopup"));
    });

    [Fact]
    public void Friends_are_kept_if_the_network_fails_temporarily() => FreshProgram.Run(() =>
    {
        var network = new ScriptedNetwork("Ada", "Bo") { IsLoggedIn = true };
        using var play =
            Play.StartVeteran(new PlayOptions { Pictures = false, BeforeStart = () => Services.SocialNetwork = network });
        Networks.SocialNetworkLoginInfoList.Add(new() { snType = SocialNetworkType.FACEBOOK, snId = "Ada" });
        for (var fault = 0; fault < 8; fault++)
            network.Answers.Enqueue(ScriptedNetwork.Failure);
        play.OpenFriends().Wait("The Lantern Circle does not answer*").Home();
        network.Answers.Clear();
        FriendsModel.Instance.AddUserFriends([1]);
        play.Until(() => FriendsModel.Instance.IsFriend(1), "a friend");
        for (var fault = 0; fault < 8; fault++)
            network.Answers.Enqueue(ScriptedNetwork.Failure);
        play.OpenFriends().Step(3).Wait("You and your friends");
        Assert.True(network.IsLoggedIn && FriendsModel.Instance.IsFriend(1));
    });

    [Fact]
    public void Friends_are_kept_if_the_server_cannot_list_them() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(new PlayOptions { Pictures = false });
        FriendsModel.Instance.AddUserFriends([1]);
        play.Until(() => FriendsModel.Instance.IsFriend(1), "a friend");
        var isDone = false;
        FriendsModel.Instance.Subscribe(FriendsModel.FetchedFriends, () => isDone = true);
        play.FaultInjector.Plan("world", Handlers.GetUserIds.Code, FaultKind.Refuse);
        Networks.Dispatch(SocialNetworkModel.OnFetchFriendsDone,
            new SocialNetworkModel.SocialNetworkFriendsEventArgs(SocialNetworkType.FACEBOOK, true, ["Bo"]));
        play.Until(() => isDone, "the answer");
        Assert.True(FriendsModel.Instance.IsFriend(1));
    });
}
