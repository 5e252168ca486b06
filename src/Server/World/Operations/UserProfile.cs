using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>Raised when somebody opens a player's profile. Features add their data to the answer.</summary>
internal sealed record ProfileAsked(Player Player, GetUserProfileResponse Answer);

/// <summary>Returns a player's public profile, with the current levels of the last battle's deck.</summary>
internal sealed class UserProfile() : PlayerQuery<GetUserProfileRequest, GetUserProfileResponse>(Handlers.GetUserProfile)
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
