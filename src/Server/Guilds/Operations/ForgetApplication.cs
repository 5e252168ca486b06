using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>
/// Withdraws an application. It succeeds even if there is none, because joining a guild has already withdrawn all.
/// </summary>
internal sealed class ForgetApplication() : PlayerOperation<ClearClanJoinRequest, SimpleResponse>(Handlers.ClearGuildJoinRequest)
{
    protected override SimpleResponse Answer(ClearClanJoinRequest request, Player player, Transaction transaction)
    {
        Guild.ForgetApplication(player, request.clanTag ?? "");
        return Success;
    }
}
