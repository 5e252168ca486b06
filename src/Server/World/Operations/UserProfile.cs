using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>Somebody looks at a player's profile: features add what they know to the answer.</summary>
internal sealed record ProfileAsked(Player Player, GetUserProfileResponse Answer);

/// <summary>Any player's public description, with the deck of the last battle as it is now.</summary>
internal sealed class UserProfile() : PlayerOperation<GetUserProfileRequest, GetUserProfileResponse>(Handlers.GetUserProfile)
{
    protected override GetUserProfileResponse? Answer(GetUserProfileRequest request, Player player, Transaction transaction)
    {
        if (transaction.Find(request.userId) is not { } shown)
            return null;
        var answer = new GetUserProfileResponse { userInfo = shown.Info };
        transaction.Raise(new ProfileAsked(shown, answer));
        return answer;
    }
}
