using Gloamcraft.Protocol;

namespace Gloamcraft.Battle;

/// <summary>
/// Holds the local player's casts that the server has not confirmed yet. They are sent with every acknowledgement.
/// </summary>
public sealed class SpellScheduler(TickProvider provider)
{
    public readonly List<RemoteAction> LeftPlayerActions = new();
    public readonly List<RemoteAction> RightPlayerActions = new();
    private long leftPlayerAckedActionId = -1;
    private long rightPlayerAckedActionId = -1;

    public void ScheduleSpell(RemoteAction action)
    {
        if (action.owner == CreepOwner.LeftPlayer)
            LeftPlayerActions.Add(action);
        else if (action.owner == CreepOwner.RightPlayer)
            RightPlayerActions.Add(action);
        // This sends the action immediately, even though there is no tick to acknowledge.
        provider.AckTick(-1);
    }

    public void ProcessActions(TickFinishedBroadcast broadcast)
    {
        leftPlayerAckedActionId = broadcast.leftPlayerLastActionId;
        LeftPlayerActions.RemoveAll(action => action.actionId <= leftPlayerAckedActionId);
        rightPlayerAckedActionId = broadcast.rightPlayerLastActionId;
        RightPlayerActions.RemoveAll(action => action.actionId <= rightPlayerAckedActionId);
    }
}

/// <summary>Does the same for the cards that the local player touched.</summary>
public sealed class InteractionScheduler(TickProvider provider)
{
    public enum InteractionType
    {
        /// <summary>A card in the hand was selected or deselected.</summary>
        TapToggleCard = 0,
    }

    public readonly List<Interaction> LeftPlayerInteractions = new();
    public readonly List<Interaction> RightPlayerInteractions = new();
    private long leftPlayerAckedInteractionId = -1;
    private long rightPlayerAckedInteractionId = -1;

    public void ScheduleInteraction(Interaction interaction)
    {
        if (interaction.owner == CreepOwner.LeftPlayer)
            LeftPlayerInteractions.Add(interaction);
        else if (interaction.owner == CreepOwner.RightPlayer)
            RightPlayerInteractions.Add(interaction);
        provider.AckTick(-1);
    }

    public void ProcessInteractions(TickFinishedBroadcast broadcast)
    {
        leftPlayerAckedInteractionId = broadcast.leftPlayerLastInteractionId;
        LeftPlayerInteractions.RemoveAll(interaction => interaction.id <= leftPlayerAckedInteractionId);
        rightPlayerAckedInteractionId = broadcast.rightPlayerLastInteractionId;
        RightPlayerInteractions.RemoveAll(interaction => interaction.id <= rightPlayerAckedInteractionId);
    }
}
