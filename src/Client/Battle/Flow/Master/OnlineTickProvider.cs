using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>
/// Receives the ticks of a battle from the battle server, as datagrams or over the session. It acknowledges them five times a
/// second. The player's actions are sent with these acknowledgements until the server has confirmed them.
/// </summary>
public sealed class OnlineTickProvider : TickProvider
{
    private const double AckPeriod = 0.2;

    /// <summary>The number of seconds by which the buffer may exceed its desired size before the clock jumps ahead.</summary>
    private const float BufferTolerance = 0.5f;

    private static readonly TimeSpan LongestSilence = TimeSpan.FromSeconds(15);

    /// <summary>This reference is kept until the end, because a logout discards all sessions.</summary>
    private readonly Session session = SessionZl.BattleServer;

    private ITimerInfo? ackSendTimer;
    private long? lastAckTime;
    private DateTime silentSince = NTime.UtcNow;

    public OnlineTickProvider(BattleInitializationData battleData)
        : base(battleData)
    {
        session.Subscribe(MessageCodeZL.TICK_BROADCAST, OnTick);
        UdpSession.Instance.SubscribeForBattleBroadcast(OnTick);
        session.Subscribe(MessageCodeZL.BATTLE_FINISHED_BROADCAST, OnBattleFinishedBroadcast);
        session.Subscribe(MessageCodeZL.WAITING_TIME_BROADCAST, OnOpponentAwaited);
        ackSendTimer = NTimer.Repeat(AckPeriod, () =>
        {
            SendAckIfAny();
            CheckForSilence();
        });
    }

    public DateTime InitializedTime { get; } = NTime.UtcNow;

    /// <summary>Before the first tick, the time of creation.</summary>
    public DateTime LastReceivedTickTime { get; private set; } = NTime.UtcNow;

    private TimeSpan SilenceLimit => session.UseSessionLayerLogic ? SessionZl.LongestBreak : LongestSilence;

    public override float DesiredBufferSizeInSeconds => BattleData.DesiredBufferSize;
    public override float MaximumBufferSizeInSeconds => BattleData.DesiredBufferSize + BufferTolerance;

    public override bool IsReadyToStartTicking =>
        ExecuteAll || TotalTicksReceived >= MathF.Ceiling(BattleData.DesiredBufferSize * 1000 / Tick.LockStepTickSize);

    /// <summary>Only stores the time. The highest time is sent with the next acknowledgement.</summary>
    public override void AckTick(long tickTime) => lastAckTime = Math.Max(lastAckTime ?? tickTime, tickTime);

    public override void Stop()
    {
        session.Unsubscribe(MessageCodeZL.TICK_BROADCAST, OnTick);
        session.Unsubscribe(MessageCodeZL.BATTLE_FINISHED_BROADCAST, OnBattleFinishedBroadcast);
        session.Unsubscribe(MessageCodeZL.WAITING_TIME_BROADCAST, OnOpponentAwaited);
        UdpSession.Instance.SubscribeForBattleBroadcast(null);
        SendAckIfAny();
        NTimer.TerminateAndClear(ref ackSendTimer);
    }

    private void OnTick(int handlerCode, object? message)
    {
        LastReceivedTickTime = NTime.UtcNow;
        BattleWaitingToConnectPopup.Close();
        // The message about the end already contained the last ticks. Later ticks must not delay the end.
        if (ExecuteAll)
            return;
        var before = TotalTicksReceived;
        OnTickReceived(handlerCode, message!);
        if (TotalTicksReceived > before)
            silentSince = NTime.UtcNow;
    }

    /// <summary>Queues the last ticks. When they have run, the losing wizard dies, unless this has already happened.</summary>
    private void OnBattleFinishedBroadcast(int handlerCode, object? message)
    {
        var end = (BattleFinishedBroadcast)message!;
        var master = BattleMaster.Instance;
        QueueUpTicks(end.ticks);
        master.ServerDeclaredWinner = end.winner != CreepOwner.UndefinedCreepOwner ? end.winner : master.OpponentPlayer!.Owner;
        ExecuteAll = true;
    }

    private void SendAckIfAny()
    {
        if (lastAckTime is not { } tickTime)
            return;
        lastAckTime = null;
        BattleTransport.Send(UdpMessages.TickACK, Handlers.AcknowledgeTick, BuildAckRequest(tickTime));
    }

    private LastTickAckRequest BuildAckRequest(long tickTime)
    {
        var request = new LastTickAckRequest { tickTime = tickTime };
        if (Timeline is not { SpellScheduler: var spells, InteractionScheduler: var touches })
            return request;
        request.remoteActions.AddRange(spells.LeftPlayerActions);
        request.remoteActions.AddRange(spells.RightPlayerActions);
        request.interactions.AddRange(touches.LeftPlayerInteractions);
        request.interactions.AddRange(touches.RightPlayerInteractions);
        return request;
    }

    /// <summary>
    /// This can also happen during a battle: after a server failure, the server waits until both players have reconnected.
    /// </summary>
    private void OnOpponentAwaited(int handlerCode, object? message)
    {
        silentSince = NTime.UtcNow;
        if (BattleTicker.Instance.Alive())
            BattleWaitingToConnectPopup.Show();
    }

    /// <summary>
    /// Shows a message if the server has been silent for too long, because the battle has stopped and its menu offers no way
    /// to leave. The state of the connection is not reliable here, since a broken connection can appear to be open. Ticks
    /// that do not directly follow the last one do not count. The next login rejoins the battle.
    /// </summary>
    private void CheckForSilence()
    {
        // The server sends nothing while the battle is loading and after it has ended.
        if (!BattleTicker.Instance.Alive() || ExecuteAll || BattleMaster.Instance.BattleHasEnded)
            silentSince = NTime.UtcNow;
        if (NTime.UtcNow - silentSince < SilenceLimit || !LoginModel.Instance.IsLoggedIn)
            return;
        if (PopupManager.Instance.TopPopupAddon is not SessionEndedPopup)
            SessionEndedPopup.Show();
    }
}
