using System.Threading;
using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>Pings the battle server on its own thread and decides from the responses whether the connection is alive.</summary>
public sealed class UdpPinger(Action onConnectionLost)
{
    private readonly object communicatorLock = new();
    private readonly object pongLock = new();
    private ICommunicator? communicator;
    private volatile ConnectionStats connStats = new();
    private long lastInitTime;
    private long lastPongReceived = Now;
    private long lastReceivedPongId = -1;

    /// <summary>Identifies the running thread. A thread that finds another value here has been stopped and must end.</summary>
    private volatile object? currentRun;

    public ConnectionStats ConnStats => connStats;

    public bool IsAlive => SilentFor < LostInterval;
    public bool PingIsLate => SilentFor > LostInterval;

    /// <summary>True while a new connection is still within the time that it has to respond.</summary>
    public bool RecentlyInit
    {
        get
        {
            lock (communicatorLock)
                return Now - lastInitTime <= LostInterval;
        }
    }

    private static long Now => TimeUtils.ToEpochTimestamp(NTime.UtcNow);
    private static SessionSettings Settings => ServerCommunicationSettings.Instance[ServerTypeZL.WizardBattleServer];
    private static int LostInterval => Settings.UDPConnectionLostInterval;

    private long SilentFor
    {
        get
        {
            lock (pongLock)
                return Now - lastPongReceived;
        }
    }

    public void Initialize(ICommunicator pinged)
    {
        lock (communicatorLock)
        {
            lastInitTime = Now;
            communicator = pinged;
            if (currentRun != null)
                return;
            var run = currentRun = new object();
            new Thread(() => Run(run)) { IsBackground = true, Name = nameof(UdpPinger) }.Start();
        }
    }

    public void Kill()
    {
        lock (communicatorLock)
            currentRun = null;
    }

    /// <summary>
    /// Every response keeps the connection alive, but only one that is newer than the last is used for the statistics.
    /// </summary>
    public void ProcessPong(UDPPing ping)
    {
        var now = Now;
        lock (pongLock)
        {
            if (ping.id > lastReceivedPongId)
            {
                lastReceivedPongId = ping.id;
                connStats.OnPacketReceived(now - ping.time);
            }
            lastPongReceived = now;
        }
    }

    public void ResetConnectionStats() => connStats = new ConnectionStats();

    private void Run(object run)
    {
        while (currentRun == run)
        {
            try
            {
                if (LoginModel.Instance.IsLoggedIn)
                    PingOrReportLoss(run);
            }
            catch (Exception)
            {
                // The next iteration of the loop tries again.
            }
            Thread.Sleep(Settings.UDPPingInterval);
        }
    }

    private void PingOrReportLoss(object run)
    {
        lock (communicatorLock)
        {
            if (communicator == null || currentRun != run)
                return;
            if (!RecentlyInit && PingIsLate)
            {
                connStats.OnConnectionLost();
                // No pings are sent until there is a new connection.
                communicator = null;
                MainThreadInvoker.Invoke(() =>
                {
                    if (currentRun == run)
                        onConnectionLost();
                });
                return;
            }
            communicator.Send(UdpDatagrams.GeneratePing().ToByteArray());
        }
        connStats.OnPacketSent();
    }
}
