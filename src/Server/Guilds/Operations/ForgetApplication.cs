using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>It is no fault if there is none: joining a guild has closed them all.</summary>
internal sealed class ForgetApplication() : PlayerOperation<ClearClanJoinRequest, SimpleResponse>(Handlers.ClearGuildJoinRequest)
{
    protected override SimpleResponse Answer(ClearClanJoinRequest request, Player player, Transaction transaction)
    {
        Guild.ForgetApplication(player, request.clanTag ?? "");
        return Success;
    }
}
