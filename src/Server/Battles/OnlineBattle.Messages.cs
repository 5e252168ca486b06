using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

// The messages to and from the players.
internal sealed partial class OnlineBattle
{
    /// <summary>Datagrams up to this size are not fragmented on their way, in bytes.</summary>
    private const int LargestDatagram = 1100;

    private const int LargestBroadcast = 32_000;

    public void SendTicks(BattleParticipant participant, long now)
    {
        if (!participant.IsReady)
            return;
        var byDatagram = participant.TakesDatagrams(now);
        if (byDatagram)
            server.Datagrams.Send(participant, UdpMessages.BattleBroadcast, TicksFor(participant, LargestDatagram));
        if ((!byDatagram || participant.IsBehind(now)) && participant.Session is { HasRoom: true } session)
            session.Push(MessageCodeZL.TICK_BROADCAST, TicksFor(participant, LargestBroadcast));
    }

    /// <summary>
    /// Returns all ticks since the first one that the client may lack, because it accepts them only without a gap.
    /// </summary>
    private TickFinishedBroadcast TicksFor(BattleParticipant participant, int mostBytes)
    {
        var broadcast = new TickFinishedBroadcast
        {
            leftPlayerLastActionId = Left.LastActionId,
            rightPlayerLastActionId = Right.LastActionId,
            leftPlayerLastInteractionId = Left.LastInteractionId,
            rightPlayerLastInteractionId = Right.LastInteractionId,
            broadcastTimestamp = server.Now,
        };
        var bytes = 0;
        for (var i = (int)(participant.AcknowledgedTime / TickSize) + 1; i < ticks.Count; i++)
        {
            bytes += tickSizes[i];
            if (bytes > mostBytes && broadcast.ticks.Count > 0)
                break;
            broadcast.ticks.Add(ticks[i]);
        }
        return broadcast;
    }

    public void Acknowledge(BattleParticipant participant, LastTickAckRequest request, long now)
    {
        participant.Acknowledge(Math.Clamp(request.tickTime, -TickSize, (ticks.Count - 1) * (long)TickSize), now);
        foreach (var action in request.remoteActions)
            Schedule(participant, action);
        foreach (var interaction in request.interactions)
        {
            if (ActingFor(participant, interaction.owner) is not { } owner || interaction.id <= owner.LastInteractionId
                || interactions.Count(other => other.owner == interaction.owner) >= Limits.ActionsPerTick
                || !HasRoom(participant, interaction))
            {
                continue;
            }
            owner.LastInteractionId = interaction.id;
            interactions.Add(interaction);
        }
    }

    /// <summary>
    /// Adds an action to the next ticks. The client repeats each action until it is confirmed, but it counts only once.
    /// </summary>
    public void Schedule(BattleParticipant participant, RemoteAction action)
    {
        if (HasEnded || ActingFor(participant, action.owner) is not { } owner || action.actionId <= owner.LastActionId
            || action.actionId - Math.Max(Left.LastActionId, Right.LastActionId) > Limits.LargestActionIdStep
            || action.location == null || action.initialTargets.Count > Limits.TargetsOfAction
            || owner.Scheduled.Count >= Limits.ActionsPerTick || !HasRoom(participant, action, action.location, action.spell))
        {
            return;
        }
        owner.LastActionId = action.actionId;
        owner.Scheduled.Add(action);
        announced.Add(action);
    }

    public void Say(BattleParticipant participant, int emoteId)
    {
        var emote = new Emote { owner = participant.Side, emoteId = emoteId };
        if (emotes.Count(other => other.owner == emote.owner) < Limits.ActionsPerTick && HasRoom(participant, emote))
            emotes.Add(emote);
    }

    /// <summary>The surrender takes effect with the next tick, for both players at the same time.</summary>
    public void Surrender(BattleParticipant participant)
    {
        if (surrendered == CreepOwner.UndefinedCreepOwner)
            surrendered = participant.Side;
    }

    /// <summary>
    /// Everything in a tick is stored and forwarded, so unknown fields are rejected, and the total size is limited.
    /// </summary>
    private bool HasRoom(BattleParticipant participant, IMessage action, params ReadOnlySpan<IMessage?> inner)
    {
        action.GetExtensionObject(false)?.Clear();
        foreach (var message in inner)
            message?.GetExtensionObject(false)?.Clear();
        return participant.ActionBytes < Limits.BytesOfActions
            && (participant.ActionBytes += server.Codec.Serialize(action).Length) < Limits.BytesOfActions;
    }

    /// <summary>
    /// Returns the side for which the player acts: the player's own, or that of a bot whose decisions are not computed by every
    /// client.
    /// </summary>
    private BattleParticipant? ActingFor(BattleParticipant participant, CreepOwner owner) =>
        owner == participant.Side ? participant
        : owner == CreepOwner.RightPlayer && Right.IsBot && !BotsThinkOnEveryPeer ? Right
        : null;

    private bool BotsThinkOnEveryPeer => server.Mechanics.GeneralBattleSettings is { BrainDeterministic: true };
}
