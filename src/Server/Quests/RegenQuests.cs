using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>
/// Fills the empty slots if that is due. The time of the next refill is always in the future, because clients would otherwise ask
/// every second.
/// </summary>
internal sealed class RegenQuests() : PlayerOperation<SimpleRequest, RegenQuestResponse>(Handlers.RegenQuests)
{
    protected override RegenQuestResponse Answer(SimpleRequest request, Player player, Transaction transaction)
    {
        var book = new QuestBook(player);
        if (book.State.riggingComplete && book.State.nextRegenTimestamp <= player.Now + UnixTime.ClockLeeway)
            book.Refill();
        return new RegenQuestResponse { status = SimpleStatus.Success, questState = book.State };
    }
}
