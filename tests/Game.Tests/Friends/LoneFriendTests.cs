using System.Linq;
using Gloamcraft.Client;
using Gloamcraft.Platform;
using Gloamcraft.Protocol;

namespace Gloamcraft.Game.Tests;

/// <summary>A player alone with the game's own server, by mouse.</summary>
public sealed class LoneFriendTests
{
    [Fact]
    public void Computer_players_are_friends_who_fight_and_follow_into_a_guild() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        // The dialog has proposed the word.
        play.Tap("Header/Settings").Tap("Friends/Link").SignIn("Ada").Wait("My circle").OpenFriends().Wait("Player/Status");
        var friend = FriendsModel.Instance.UserFriends.First();
        play.Challenge(friend.UserId).BattleStarted();
        play.Wait(friend.UserName!);
        SessionZl.BattleServer.Send(MessageCodeZL.SURRENDER, new SurrenderRequest());
        play.LeaveThrough("Defeat*").IsUnchallenged();

        play.FoundGuild("Owls").OpenFriends().Tap(friend.UserName!).Wait("UserDetailsPopup").Wheel("700,500", -6).Tap("Invite")
            .Wait("Your invitation is on its way.").Until(() => GuildsModel.Instance.Members!.Count == 2, "the new member");
    });
}
