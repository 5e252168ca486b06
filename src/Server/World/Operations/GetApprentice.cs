using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>Returns an opponent for a practice battle.</summary>
internal sealed class GetApprentice() : PlayerOperation<GetApprenticeRequest, GetApprenticeResponse>(Handlers.GetApprentice)
{
    protected override GetApprenticeResponse Answer(GetApprenticeRequest request, Player player, Transaction transaction) =>
        new() { opponent = Opponents.For(player, player.Info.activeWizard!) };
}
