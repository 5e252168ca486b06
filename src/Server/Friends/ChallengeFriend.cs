using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

internal sealed class ChallengeFriend()
    : PlayerOperation<ChallengeFriendRequest, ChallengeFriendResponse>(Handlers.ChallengeFriend)
{
    protected override ChallengeFriendResponse? Answer(ChallengeFriendRequest request, Player player, Transaction transaction) =>
        transaction.Feature<FriendChallenges>().Place(player, request.myWizard, request.opponentUserId) is { } expiry
            ? new ChallengeFriendResponse { status = SimpleStatus.Success, challengeExpirationTime = expiry }
            : null;
}
