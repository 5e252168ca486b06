using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

// What goes to the players and comes from them.
internal sealed partial class OnlineBattle
{
    /// <summary>A datagram of this size is not cut into pieces on its way.</summary>
    private const int LargestDatagram = 1100;

    private const int LargestBroadcast = 32_000;

    public void SendTicks(BattleParticipant seat, long now)
    {
        if (!seat.IsReady)
            return;
        var byDatagram = seat.TakesDatagrams(now);
        if (byDatagram)
            server.Datagrams.Send(seat, UdpMessages.BattleBroadcast, TicksFor(seat, LargestDatagram));
        if ((!byDatagram || seat.IsBehind(now)) && seat.Session is { HasRoom: true } session)
            session.Push(MessageCodeZL.TICK_BROADCAST, TicksFor(seat, LargestBroadcast));
    }

    /// <summary>Everything that the client may lack, from the first such tick on: it takes them without a gap only.</summary>
    private TickFinishedBroadcast TicksFor(BattleParticipant seat, int mostBytes)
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
        for (var i = (int)(seat.AcknowledgedTime / TickSize) + 1; i < ticks.Count; i++)
        {
            bytes += tickSizes[i];
            if (bytes > mostBytes && broadcast.ticks.Count > 0)
                break;
            broadcast.ticks.Add(ticks[i]);
        }
        return broadcast;
    }

    public void Acknowledge(BattleParticipant seat, LastTickAckRequest request, long now)
    {
        seat.Acknowledge(Math.Clamp(request.tickTime, -TickSize, (ticks.Count - 1) * (long)TickSize), now);
        foreach (var action in request.remoteActions)
            Schedule(seat, action);
        foreach (var interaction in request.interactions)
        {
            if (Played(seat, interaction.owner) is not { } owner || interaction.id <= owner.LastInteractionId
                || interactions.Count >= Limits.PlaysAtOnce || !HasRoom(seat, interaction))
            {
                continue;
            }
            owner.LastInteractionId = interaction.id;
            interactions.Add(interaction);
        }
    }

    /// <summary>A play comes again until the client learns that it has arrived, and counts once.</summary>
    public void Schedule(BattleParticipant seat, RemoteAction action)
    {
        if (HasEnded || Played(seat, action.owner) is not { } owner || action.actionId <= owner.LastActionId
            || action.actionId - Math.Max(Left.LastActionId, Right.LastActionId) > Limits.StepOfPlayNumbers
            || action.location == null || action.initialTargets.Count > Limits.TargetsOfPlay
            || owner.Scheduled.Count >= Limits.PlaysAtOnce || !HasRoom(seat, action, action.location, action.spell))
        {
            return;
        }
        owner.LastActionId = action.actionId;
        owner.Scheduled.Add(action);
        announced.Add(action);
    }

    public void Say(BattleParticipant seat, int emoteId)
    {
        var emote = new Emote { owner = seat.Side, emoteId = emoteId };
        if (emotes.Count < Limits.PlaysAtOnce && HasRoom(seat, emote))
            emotes.Add(emote);
    }

    /// <summary>Takes effect with the next tick, for both at the same moment.</summary>
    public void Surrender(BattleParticipant seat)
    {
        if (surrendered == CreepOwner.UndefinedCreepOwner)
            surrendered = seat.Side;
    }

    /// <summary>All that gets into a tick is stored and passed on: nothing undeclared is, and not without end.</summary>
    private bool HasRoom(BattleParticipant seat, IMessage played, params ReadOnlySpan<IMessage?> inner)
    {
        played.GetExtensionObject(false)?.Clear();
        foreach (var message in inner)
            message?.GetExtensionObject(false)?.Clear();
        return seat.PlayedBytes < Limits.BytesOfPlays
            && (seat.PlayedBytes += server.Codec.Serialize(played).Length) < Limits.BytesOfPlays;
    }

    /// <summary>Players play their own side, and that of a bot who doesn't think for itself on every peer.</summary>
    private BattleParticipant? Played(BattleParticipant seat, CreepOwner owner) =>
        owner == seat.Side ? seat
        : owner == CreepOwner.RightPlayer && Right.IsBot && !BotsThinkOnEveryPeer ? Right
        : null;

    private bool BotsThinkOnEveryPeer => server.Mechanics.GeneralBattleSettings is { BrainDeterministic: true };
}
