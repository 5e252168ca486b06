using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>Changes the player's live event. If the operation succeeds, the new state is pushed before the answer.</summary>
internal abstract class EventOperation<TRequest, TAnswer>(HandlerDefinition<TRequest, TAnswer> definition)
    : PlayerOperation<TRequest, TAnswer>(definition)
    where TRequest : class, IMessage, new()
    where TAnswer : class, IMessage
{
    protected sealed override TAnswer? Answer(TRequest request, Player player, Transaction transaction)
    {
        if (player.State.liveEventState is not { } run || Change(request, player, run) is not { } answer)
            return null;

        LiveEvents.Tell(player);
        return answer;
    }

    protected abstract TAnswer? Change(TRequest request, Player player, LiveEventState run);
}
