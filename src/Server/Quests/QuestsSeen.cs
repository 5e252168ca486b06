using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>Stores which quests the player has seen, so that only new ones are marked.</summary>
internal sealed class QuestsSeen() : PlayerOperation<SimpleRequest, SimpleResponse>(Handlers.QuestSeen)
{
    protected override SimpleResponse Answer(SimpleRequest request, Player player, Transaction transaction)
    {
        var book = new QuestBook(player);
        foreach (var quest in book.State.activeQuests)
        {
            quest.seen = true;
            quest.lastSeenProgress = quest.progress;
        }
        if (player.IsPushPending(Handlers.QuestStateUpdate.Code))
            book.Push();
        return Success;
    }
}
