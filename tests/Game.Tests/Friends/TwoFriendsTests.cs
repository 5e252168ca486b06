using System.IO;
using System.Linq;
using Gloamcraft.Platform;
using Gloamcraft.Server;

namespace Gloamcraft.Game.Tests;

/// <summary>Tests two whole programs at one server.</summary>
public sealed class TwoFriendsTests
{
    private static readonly string[] Names = ["Ada", "Bea"];

    [Fact]
    public void Friends_of_a_circle_can_challenge_each_other_and_join_a_guild_together() =>
        FreshProgram.Run(() => ProgramPair.Perform(
        pair => FreshProgram.Start(() =>
        {
            using var play = pair.Start();
            var other = long.Parse(pair.Meet(play, "hello", $"{UserModel.Instance.UserId}"));
            void Turn(string step, Action first, Action second)
            {
                (pair.Part == 0 ? first : second)();
                pair.Meet(play, step);
            }

            Turn("first link", () => play.JoinCircle(Names[0]), () => { });
            // The first player has the page open and sees when the second one joins.
            Turn("second link", () => play.OpenFriends().Wait($"*{Names[1]}*"), () => play.JoinCircle(Names[1]));
            play.OpenFriends().Wait($"*{Names[1 - pair.Part]}*").Wait("Player/Status");
            pair.Meet(play, "seen each other");
            Turn("declined", () => play.Challenge(other).Wait(FriendPlay.Declined).Tap("OK").IsUnchallenged(),
                () => play.Home().Tap("Decline").IsUnchallenged());
            Turn("seen", () => play.Challenge(other), () => play.Wait(FriendPlay.Banner));
            Turn("cancelled", () => play.Tap("Cancel").IsUnchallenged(), () => play.IsUnchallenged());
            Turn("accepted", () => play.Challenge(other).BattleStarted(), () => play.Tap("Accept").BattleStarted());
            void Fight(string step, Func<Play, Play> goOn)
            {
                if (pair.Part == 1)
                    SessionZl.BattleServer.Send(Protocol.MessageCodeZL.SURRENDER, new Protocol.SurrenderRequest());
                play.Wait(pair.Part == 0 ? "Victory!" : "Defeat*").Wait("Click to continue").Tap("700,60");
                goOn(play.Wait("UserDetailsPopup/Challenge"));
                pair.Meet(play, step);
            }

            // If the other player has already sent a challenge, the same button accepts it.
            bool IsFree() => ChallengeFriendModel.Instance.ChallengerId == other ||
                FriendsModel.Instance.GetFriend(other)?.AvailabilityStatus == Protocol.AvailabilityStatus.Available;
            Fight("fought", rematch => rematch.Until(IsFree, "the friend").Tap("UserDetailsPopup/Challenge").BattleStarted());
            Fight("fought again", static end => end.IsUnchallenged());
            Turn("invited", () => play.FoundGuild("Owls").OpenFriends().Tap($"*{Names[1]}*")
                .Wait("UserDetailsPopup").Wheel("700,500", -6).Tap("Invite").Wait("Your invitation is on its way.").Home(),
                () => play.Home().Wait("*invites you to join Owls.").Tap("GuildInvitePopup/Accept").Wait("Owls"));
            Assert.Equal(0, GuildsModel.Instance.NumOfJoinAndInviteNotifications);
            return $"{other} {Names[1 - pair.Part]} {GuildsModel.Instance.MyGuild?.Name}";
        }),
        pair => FreshProgram.Start(() =>
        {
            using var play = pair.Start().Until(() => FriendsModel.Instance.UserFriends.Count > 0, "friends");
            var friend = FriendsModel.Instance.UserFriends.Single().UserId;
            play.Until(() => GuildsModel.Instance.IsInGuild, "the guild");
            return $"{friend} {SocialNetworkModel.Instance.GetUserName(friend)} {GuildsModel.Instance.MyGuild?.Name}";
        })));

    [Fact]
    public void Player_challenged_by_a_new_friend_can_ask_for_a_rematch() => FreshProgram.Run(() => ProgramPair.Both(
        Directory.CreateTempSubdirectory("pair-"),
        pair => FreshProgram.Start(() =>
        {
            using var play = pair.Start();
            var other = long.Parse(pair.Meet(play, "hello", $"{UserModel.Instance.UserId}"));
            if (pair.Part == 0)
                play.JoinCircle(Names[0]).Home();
            pair.Meet(play, "first link");
            if (pair.Part == 1)
                play.JoinCircle(Names[1]).Challenge(other).BattleStarted();
            else
                play.Wait(FriendPlay.Banner).Tap("Accept").BattleStarted();
            if (pair.Part == 1)
                SessionZl.BattleServer.Send(Protocol.MessageCodeZL.SURRENDER, new Protocol.SurrenderRequest());
            play.Wait("Click to continue").Tap("700,60").Wait("UserDetailsPopup/Challenge");
            pair.Meet(play, "end");
            return "";
        })));

    [Fact]
    public void Linked_account_can_be_loaded_on_another_device() => FreshProgram.Run(() =>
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
            play.Tap("Header/Settings").Find("Connected");
        });
    });

    /// <summary>A new device, on which the player declines to sign in at the start and does so later.</summary>
    private static Play ConnectAsGuest(string address)
    {
        var service = new ScriptedNetwork("Ada");
        service.Answers.Enqueue(ScriptedNetwork.Failure);
        Services.GamesService = service;
        return Play.Start(new PlayOptions { Server = address, Pictures = false })
            .Wait("Battle").Tap("Header/Settings").Pick("Games/Link");
    }
}
