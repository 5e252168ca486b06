using Gloamcraft.Client;
using Gloamcraft.Protocol;
using Gloamcraft.Server;
using Gloamcraft.Server.Tests;

namespace Gloamcraft.Game.Tests;

internal static class FriendPlay
{
    public const string Banner = "ChallengeBanner";
    public const string Declined = "Your friend did not take up*";

    /// <summary>Adds the player to the circle, with the usual password. Returns the member's id.</summary>
    public static string AddMember(this GameServer server, long player, string name)
    {
        var (salt, verifier) = PasswordProof.CreateVerifier(name, Play.CirclePassword);
        var id = $"member {name}";
        server.World.Transact(transaction =>
        {
            transaction.Feature<Circle>().Members.Add(
                new CircleMember(id, name, $"proof of {id}", salt, verifier, [1]), transaction.Now);
            server.Accounts.Link(new() { snType = SocialNetworkType.FACEBOOK, snId = id }, [], player);
        });
        return id;
    }

    /// <summary>Adds a player on another computer who is a member of the circle. Returns his id.</summary>
    public static long RegisterMember(this GameServer server, string name)
    {
        using var client = new TestClient(server.WorldPort);
        var player = client.Login(TestClient.Guest(name), device: "another")!.loginId;
        server.AddMember(player, name);
        return player;
    }

    public static Play OpenFriends(this Play play) => play.Home().Tap("Navigation/Quests").Tap("Head/Tabs/ItemRenderer001");

    public static Play Challenge(this Play play, long friend) => play.PressChallenge(friend).Wait("Waiting for your friend…");

    /// <summary>Challenges a friend in his profile. A friend in the circle is opened from the friends' page.</summary>
    public static Play PressChallenge(this Play play, long friend)
    {
        var friends = FriendsModel.Instance;
        play.Home().Until(() => friends.GetFriend(friend)?.AvailabilityStatus == AvailabilityStatus.Available, "a free friend");
        if (SocialNetworkModel.Instance.GetUserName(friend) is { Length: > 0 } name)
            play.OpenFriends().Tap($"*{name}*");
        else
            UserDetailsPopup.Show(friends.GetFriend(friend)!, null, false);
        return play.Tap("UserDetailsPopup/Challenge");
    }

    /// <summary>Checks that neither player has an open challenge, and that the header is visible again.</summary>
    public static Play IsUnchallenged(this Play play) => play.Gone(Banner).IsBackInMenu().Until(
        () => ChallengeFriendModel.Instance is { ChallengedFriendId: 0, ReceivedChallenge: null }
            && play.CanPress("Header/Settings"),
        "the challenge to be forgotten");
}
