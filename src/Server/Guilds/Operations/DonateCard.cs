using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>
/// Donates a card. The request must name the same card as the client, which has already removed a copy from its own collection.
/// </summary>
internal sealed class DonateCard() : PlayerOperation<DonateCardRequest, SimpleResponse>(Handlers.DonateCardRequest)
{
    protected override SimpleResponse? Answer(DonateCardRequest request, Player player, Transaction transaction)
    {
        var guild = Guild.Of(player);
        var wish = guild?.CardRequests.FirstOrDefault(one => one.id == request.requestId && one.spellType == request.spellType);
        return wish != null && guild!.Donate(player, wish, transaction.Now) ? Success : null;
    }
}
