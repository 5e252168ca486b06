using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

public static class FriendsCommands
{
    [ExecutableCommand]
    public static void AddFriend(long userId) => FriendsModel.Instance.AddUserFriends([userId]);
}

public static class ChallengeFriendCommands
{
    private const long TestUserId = 987_654_321;

    /// <summary>Simulates a challenge from a player that the server does not know.</summary>
    [ExecutableCommand(ClassPrefix = true)]
    public static void SimulateChallengeUnicast() => Handlers.ChallengeNotification.Simulate(new ChallengeNotification
    {
        forUserIds = { TestUserId },
        challenger = new() { userInfo = new() { userId = TestUserId, name = "Test Rival", level = 5 } },
        challengeExpirationTime = TestTime.FromNow(30_000),
    });
}
