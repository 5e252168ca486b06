using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>Keeps what the player has seen, so that the next look shows only what is new.</summary>
internal sealed class QuestsSeen() : PlayerOperation<SimpleRequest, SimpleResponse>(Handlers.QuestSeen)
{
    protected override SimpleResponse Answer(SimpleRequest request, Player player, Transaction transaction)
    {
        foreach (var quest in new QuestBook(player).State.activeQuests)
            (quest.seen, quest.lastSeenProgress) = (true, quest.progress);
        return Success;
    }
}
