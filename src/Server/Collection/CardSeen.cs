using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>Notes that the player has looked at a new card.</summary>
internal sealed class CardSeen() : PlayerOperation<CardSeenRequest, SimpleResponse>(Handlers.CardSeen)
{
    protected override SimpleResponse? Answer(CardSeenRequest request, Player player, Transaction transaction)
    {
        if (player.Card(request.spell) is not { } card)
            return null;
        card.isNew = false;
        return Success;
    }
}
