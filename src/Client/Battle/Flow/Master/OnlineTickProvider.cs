using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>
/// Takes a battle's ticks from the battle server, as datagrams or over the session, and tells it five times a second how far
/// they have come. What the player does rides on these acknowledgements until the server has confirmed it.
/// </summary>
public sealed class OnlineTickProvider : TickProvider
{
    private const double AckPeriod = 0.2;

    /// <summary>Seconds by which the buffer may outgrow its desired size before the clock jumps.</summary>
    private const float BufferTolerance = 0.5f;

    private static readonly TimeSpan LongestSilence = TimeSpan.FromSeconds(15);

    /// <summary>A logout forgets all sessions, so this one is kept until the end.</summary>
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
            WatchTheLine();
        });
    }

    public DateTime InitializedTime { get; } = NTime.UtcNow;

    /// <summary>Until a tick has come, the time of creation.</summary>
    public DateTime LastReceivedTickTime { get; private set; } = NTime.UtcNow;

    private TimeSpan Patience => session.UseSessionLayerLogic ? SessionZl.LongestBreak : LongestSilence;

    public override float DesiredBufferSizeInSeconds => BattleData.DesiredBufferSize;
    public override float MaximumBufferSizeInSeconds => BattleData.DesiredBufferSize + BufferTolerance;

    public override bool IsReadyToStartTicking =>
        ExecuteAll || TotalTicksReceived >= MathF.Ceiling(BattleData.DesiredBufferSize * 1000 / Tick.LockStepTickSize);

    /// <summary>Only notes it; of several times the highest is sent.</summary>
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
        // The end has brought the last ticks. The loser falls when they have run, which later ones must not put off.
        if (ExecuteAll)
            return;
        var before = TotalTicksReceived;
        OnTickReceived(handlerCode, message!);
        if (TotalTicksReceived > before)
            silentSince = NTime.UtcNow;
    }

    /// <summary>The last ticks run, and then the loser falls, if he hasn't by then.</summary>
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

    /// <summary>Also in the middle of a battle: after a failure of the server it waits until both players are back.</summary>
    private void OnOpponentAwaited(int handlerCode, object? message)
    {
        silentSince = NTime.UtcNow;
        if (BattleTicker.Instance.Alive())
            BattleWaitingToConnectPopup.Show();
    }

    /// <summary>
    /// Without its server a battle stands still, and has no menu to leave it by. Silence decides, since a line that was cut may
    /// look open for ever; ticks that don't follow the last one are no better. The next login rejoins the battle.
    /// </summary>
    private void WatchTheLine()
    {
        // While the battle loads, and after its end, the server has nothing to say.
        if (!BattleTicker.Instance.Alive() || ExecuteAll || BattleMaster.Instance.BattleHasEnded)
            silentSince = NTime.UtcNow;
        if (NTime.UtcNow - silentSince < Patience || !LoginModel.Instance.IsLoggedIn)
            return;
        if (PopupManager.Instance.TopPopupAddon is not SessionEndedPopup)
            SessionEndedPopup.Show();
    }
}
