using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>An opponent to practise against.</summary>
internal sealed class GetApprentice() : PlayerOperation<GetApprenticeRequest, GetApprenticeResponse>(Handlers.GetApprentice)
{
    protected override GetApprenticeResponse Answer(GetApprenticeRequest request, Player player, Transaction transaction) =>
        new() { opponent = Opponents.For(player, player.Info.activeWizard!) };
}
