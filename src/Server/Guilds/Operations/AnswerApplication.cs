using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

internal sealed class AnswerApplication() : PlayerOperation<ProcessJoinRequest, SimpleResponse>(Handlers.RespondToJoinRequest)
{
    protected override SimpleResponse? Answer(ProcessJoinRequest request, Player player, Transaction transaction) =>
        Guild.Of(player)?.AnswerApplication(player, request.applicantUserId, request.accept) == true ? Success : null;
}
