using System.IO;
using static Gloamcraft.Protocol.FriendlyBattleRequestInfo;

namespace Gloamcraft.Protocol;

/// <summary>
/// Reads and writes guild events, which are sent as chat messages. The data is a Base64-encoded record in a parameter of the
/// message.
/// </summary>
public static class ChatMessageExtensions
{
    /// <summary>The sender of messages that the guild itself posts.</summary>
    public const string BotUserId = "__clanbot__";

    private static readonly Serializer Codec = new();

    public static void EncodeParameter(this ChatMessage message, IMessage proto) =>
        message.parameters.Add(Convert.ToBase64String(Codec.Serialize(proto)));

    /// <summary>Throws an exception when the parameter is missing or can't be decoded.</summary>
    public static T DecodeParameter<T>(this ChatMessage message, int parameterIndex = 0) where T : class, IMessage
    {
        try
        {
            return Codec.Deserialize<T>(Convert.FromBase64String(message.parameters[parameterIndex]));
        }
        catch (Exception error) when (error is CodecException or FormatException or ArgumentException)
        {
            throw new InvalidDataException(
                $"The message could not be deserialized into a valid protobuf type, bailing. (type = {typeof(T).Name})", error);
        }
    }

    /// <summary>Returns whether the request for a friendly battle is still open.</summary>
    public static bool IsMutable(this ChallengeStatus state) => state
        is not (ChallengeStatus.ChallengeAccepted or ChallengeStatus.ChallengeCanceled or ChallengeStatus.ChallengeFinished);

    /// <param name="donor">If it is set, only cards from this player are counted.</param>
    public static int NumOfDonatedCard(this CardRequestInfo requestInfo, long? donor = null)
    {
        var cards = 0;
        foreach (var donation in requestInfo.donations)
            cards += donor == null || donation.donorUserId == donor ? donation.numCards : 0;
        return cards;
    }

    public static bool IsFilled(this CardRequestInfo requestInfo) => requestInfo.NumOfDonatedCard() >= requestInfo.requestedCount;

    /// <summary>Returns null for a player who has neither earned a point nor claimed the chest.</summary>
    public static ClanChestContributorInfo? ContributionOf(this ClanChestInfo chest, long userId) =>
        chest.contributors.Find(contributor => contributor.userId == userId);

    /// <summary>Adds the player to the contributors unless they are already listed.</summary>
    public static ClanChestContributorInfo Enlist(this ClanChestInfo chest, long userId)
    {
        if (chest.ContributionOf(userId) == null)
            chest.contributors.Add(new ClanChestContributorInfo { userId = userId });
        return chest.ContributionOf(userId)!;
    }

    public static bool IsRunningAt(this ClanChestInfo chest, long moment) => chest.startTime <= moment && moment < chest.endTime;
}
