using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>
/// Counts an event that only the client can know of. Each report counts as one event, whatever amount it contains.
/// </summary>
internal sealed class ReportQuestEvent()
    : PlayerOperation<UpdateQuestProgressRequest, SimpleResponse>(Handlers.ClientSideQuestUpdate)
{
    protected override SimpleResponse? Answer(UpdateQuestProgressRequest request, Player player, Transaction transaction)
    {
        var type = new QuestBook(player).Rules.EventsTriggeredByClient
            .Find(allowed => allowed.ToStringLookup() == request.questProgress?.eventType);
        if (type == UserEventType.UndefinedEventType)
            return null;
        Quests.Tell(player, new QuestEvent(type));
        return Success;
    }
}
