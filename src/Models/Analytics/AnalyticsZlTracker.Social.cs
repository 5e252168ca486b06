namespace Gloamcraft.Models;

// Events about social networks and challenges between friends.
public abstract partial class AnalyticsZlTracker
{
    /// <param name="dateOfBirth">In the form day/month/year, for example 7/3/1990.</param>
    public static void TrackSNLinked(
        string snType, string? snId, int numberOfFriends, string? firstName, string? lastName, string? gender,
        string? dateOfBirth, string? email) =>
        TrackProfile(7008, snType, snId, numberOfFriends, firstName, lastName, gender, dateOfBirth, email);

    /// <summary>Reports that the player's friends on that network have been fetched.</summary>
    public static void TrackSNContact(
        string snType, string? snId, int numberOfFriends, string? firstName, string? lastName, string? gender,
        string? dateOfBirth, string? email) =>
        TrackProfile(7010, snType, snId, numberOfFriends, firstName, lastName, gender, dateOfBirth, email);

    public static void ChallengeFriendInviteSent(long senderId, long receiverId, long challengeTimeMillis) => TrackGameEvent(
        7017, Number("sender", senderId), Number("receiver", receiverId), Number("challenge_time", challengeTimeMillis));

    /// <param name="status">"accept" or "reject".</param>
    public static void ChallengeFriendInviteResolved(
        long senderId, long receiverId, long challengeTimeMillis, long responseTimeMillis, string status) => TrackGameEvent(
        7018, Number("sender", senderId), Number("receiver", receiverId), Number("challenge_time", challengeTimeMillis),
        Number("response_time", responseTimeMillis), new("status", status));

    private static void TrackProfile(
        int eventId, string snType, string? snId, int numberOfFriends, string? firstName, string? lastName, string? gender,
        string? dateOfBirth, string? email) => TrackGameEvent(
        eventId, new("sn_type", snType), new("sn_id", snId), Number("number_of_friends", numberOfFriends),
        new("first_name", firstName), new("last_name", lastName), new("gender", gender), new("date_of_birth", dateOfBirth),
        new("email", email));
}
