using System.Runtime.CompilerServices;
using Gloamcraft.Client;
using Gloamcraft.Platform;
using Gloamcraft.Protocol;

namespace Gloamcraft.Game.Tests;

internal static class FriendPlay
{
    public const string Banner = "ChallengeBanner";
    public const string Declined = "Your friend has declined*";

    public static Play Challenge(this Play play, long friend) => play.PressChallenge(friend).Wait("Waiting for your friend…");

    /// <summary>
    /// In the friend's profile, whose button the game's own template keeps hidden. A friend of a network is picked from the
    /// leaderboard.
    /// </summary>
    public static Play PressChallenge(this Play play, long friend)
    {
        var profile = NResources.Load<SceneObject>("UIPrefabs/PlayerProfile/UserDetailsPopup")!;
        OffersChallenges(profile.GetComponent<UserDetailsPopup>()!) = true;
        var friends = FriendsModel.Instance;
        play.Home().Until(() => friends.GetFriend(friend)?.AvailabilityStatus == AvailabilityStatus.Available, "a free friend");
        if (SocialNetworkModel.Instance.GetUserName(friend) is { Length: > 0 } name)
            play.Tap("Navigation/Quests").Tap("Head/Tabs/ItemRenderer001").Tap($"*{name}*");
        else
            UserDetailsPopup.Show(friends.GetFriend(friend)!, null, false);
        return play.Tap("UserDetailsPopup/Challenge");

        [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "offersChallenges")]
        static extern ref bool OffersChallenges(UserDetailsPopup popup);
    }

    /// <summary>No challenge is left on either side of the model, and the header is back.</summary>
    public static Play IsUnchallenged(this Play play) => play.Gone(Banner).IsBackInMenu().Until(
        () => ChallengeFriendModel.Instance is { ChallengedFriendId: 0, ReceivedChallenge: null }
            && play.CanPress("Header/Settings"),
        "the challenge to be forgotten");
}
