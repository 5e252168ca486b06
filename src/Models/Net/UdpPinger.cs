using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>
/// Pings the battle server and decides from the responses whether the connection is alive. Everything runs on the main thread,
/// like the connection's events. So after a long frame, the responses are processed before they can count as missing.
/// </summary>
public sealed class UdpPinger(Action onConnectionLost)
{
    private ITimerInfo? timer;
    private long lastInitTime;
    private long lastPongReceived = Now;
    private long lastReceivedPongId = -1;

    public ConnectionStats ConnStats { get; private set; } = new();

    public bool IsAlive => Now - lastPongReceived < LostInterval;
    public bool PingIsLate => Now - lastPongReceived > LostInterval;

    /// <summary>True while a new connection is still within the time that it has to respond.</summary>
    public bool RecentlyInit => Now - lastInitTime <= LostInterval;

    private static long Now => TimeUtils.ToEpochTimestamp(NTime.UtcNow);
    private static SessionSettings Settings => ServerCommunicationSettings.Instance[ServerTypeZL.WizardBattleServer];
    private static int LostInterval => Settings.UDPConnectionLostInterval;

    public void Initialize(ICommunicator pinged)
    {
        lastInitTime = Now;
        Kill();
        Ping(pinged);
    }

    public void Kill() => NTimer.TerminateAndClear(ref timer);

    /// <summary>
    /// Every response keeps the connection alive, but only one that is newer than the last is used for the statistics.
    /// </summary>
    public void ProcessPong(UDPPing ping)
    {
        lastPongReceived = Now;
        if (ping.id <= lastReceivedPongId)
            return;
        lastReceivedPongId = ping.id;
        ConnStats.OnPacketReceived(lastPongReceived - ping.time);
    }

    public void ResetConnectionStats() => ConnStats = new ConnectionStats();

    /// <summary>Repeats itself until the connection is lost. Then no pings are sent until there is a new one.</summary>
    private void Ping(ICommunicator pinged)
    {
        if (!RecentlyInit && PingIsLate)
        {
            ConnStats.OnConnectionLost();
            onConnectionLost();
            return;
        }
        timer = NTimer.Start(Settings.UDPPingInterval / 1000.0, () => Ping(pinged));
        if (!LoginModel.Instance.IsLoggedIn)
            return;
        pinged.Send(UdpDatagrams.GeneratePing().ToByteArray());
        ConnStats.OnPacketSent();
    }
}
