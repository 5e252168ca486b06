using System.Linq;
using Gloamcraft.Client;
using Gloamcraft.Platform;
using Gloamcraft.Server;

namespace Gloamcraft.Game.Tests;

/// <summary>Two real programs at one server.</summary>
public sealed class TwoFriendsTests
{
    private static readonly string[] Names = ["Ada", "Bo"];

    [Fact]
    public void Friends_of_a_network_find_and_challenge_each_other() => FreshProgram.Run(() => Duet.Perform(
        duet => FreshProgram.Start(() =>
        {
            using var play = Start(duet, isLoggedIn: false);
            var other = long.Parse(duet.Meet(play, "hello", $"{UserModel.Instance.UserId}"));
            void Turn(string step, Action first, Action second)
            {
                (duet.Part == 0 ? first : second)();
                duet.Meet(play, step);
            }
            void Connect() => play.Tap("Header/Settings").Tap("Friends/Connect").Wait("Friends/Connected").Home();

            // The second to connect finds the first; the first learns of it at the next login.
            Turn("first link", () => { }, Connect);
            Turn("second link", Connect, () => { });
            Turn("declined", () => play.Challenge(other).Wait(FriendPlay.Declined).Tap("OK").IsUnchallenged(),
                () => play.Tap("Decline").IsUnchallenged());
            Turn("seen", () => play.Challenge(other), () => play.Wait(FriendPlay.Banner));
            Turn("cancelled", () => play.Tap("Cancel").IsUnchallenged(), () => play.IsUnchallenged());
            Turn("accepted", () => play.Challenge(other).BattleStarted(), () => play.Tap("Accept").BattleStarted());
            Turn("fought", () => play.LeaveThrough("Victory!").IsUnchallenged(), () =>
            {
                SessionZl.BattleServer.Send(Protocol.MessageCodeZL.SURRENDER, new Protocol.SurrenderRequest());
                play.LeaveThrough("Defeat*").IsUnchallenged();
            });
            return $"{other} {Names[1 - duet.Part]} Moss";
        }),
        duet => FreshProgram.Start(() =>
        {
            using var play = Start(duet, isLoggedIn: true).Until(() => FriendsModel.Instance.UserFriends.Count > 0, "friends");
            var friend = FriendsModel.Instance.UserFriends.Single().UserId;
            return $"{friend} {SocialNetworkModel.Instance.GetUserName(friend)}";
        }),
        server => ScriptedCircle.Enrol(server, Names)));

    [Fact]
    public void A_linked_account_is_found_again_from_another_device() => FreshProgram.Run(() =>
    {
        using var server = GameServer.Start(LocalServer.Options() with { MakesVeterans = true });
        var address = new Uri(server.SettingsUrl).Authority;
        var account = FreshProgram.Run(() =>
        {
            using var play = ConnectAsGuest(address).Wait("Connected");
            return UserModel.Instance.UserId;
        });
        FreshProgram.Run(() =>
        {
            using var play = ConnectAsGuest(address).Wait("Load the other player?");
            Assert.NotEqual(account, UserModel.Instance.UserId);
            play.Tap("AlertPopup/Confirm").Until(() => UserModel.Instance.UserId == account, "the other account").Home();
            play.Tap("Header/Settings").Wait("Connected");
        });
    });

    private static Play Start(Duet duet, bool isLoggedIn)
    {
        Services.SocialNetwork =
            new ScriptedNetwork(Names[duet.Part], Names[1 - duet.Part], "Stranger") { IsLoggedIn = isLoggedIn };
        return duet.Start();
    }

    /// <summary>A new device, on which the player waves the games service away at the start and thinks better of it.</summary>
    private static Play ConnectAsGuest(string address)
    {
        var service = new ScriptedNetwork("Ada");
        service.Answers.Enqueue(ScriptedNetwork.Failure);
        Services.GamesService = service;
        return Play.Start(new PlayOptions { Server = address, Pictures = false })
            .Wait("Battle").Tap("Header/Settings").Tap("Connect");
    }
}
