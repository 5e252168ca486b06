using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

internal sealed class AnswerChallenge()
    : PlayerOperation<ChallengeReactionRequest, SimpleResponse>(Handlers.ChallengeFriendReaction)
{
    protected override SimpleResponse? Answer(ChallengeReactionRequest request, Player player, Transaction transaction) =>
        transaction.Feature<FriendChallenges>().Answer(player, request.myWizard, request.challengerUserId, request.accept)
            ? Success : null;
}
