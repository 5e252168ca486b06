namespace Gloamcraft.Framework;

/// <summary>Sends what the trackers report, and tells by itself when the program sleeps, wakes and ends.</summary>
public class VorhaleAnalytics : GenericSingleton<VorhaleAnalytics>
{
    /// <summary>Before the sessions disconnect.</summary>
    private const int QuitOrder = -1;

    private readonly AnalyticsBase transport = InjectionMapper.Instantiate<TcpAnalytics>();

    protected VorhaleAnalytics() => VorhaleAnalyticsTrackerBase.SetTrackerImpl(transport);

    public long UserId
    {
        get => transport.UserId;
        set => transport.UserId = value;
    }

    public BatchingStrategy? BatchingStrategy
    {
        get => transport.BatchingStrategy;
        set => transport.BatchingStrategy = value;
    }

    [ExecuteOnAppInitialization(110)]
    public static void InitIfEnabled() => _ = Instance;

    public bool Flush() => transport.Flush();

    /// <summary>Without an address nothing is ever sent. It is called again after each logout.</summary>
    public void StartAnalytics(string? address, int port)
    {
        if (!NApplication.IsPlaying || string.IsNullOrWhiteSpace(address))
            return;
        transport.Reset();
        transport.StartAnalytics(address, port);
        // These events hold an equal handler only once.
        NEngineEvents.ApplicationEnteredBackground += OnEnteredBackground;
        NEngineEvents.ApplicationEnteredForeground += AnalyticsUtilTracker.AppResumed;
        NEngineEvents.ApplicationQuitDelegate.Subscribe(QuitOrder, OnQuit);
    }

    private void OnEnteredBackground()
    {
        AnalyticsUtilTracker.AppGoToBackground();
        Flush();
    }

    private void OnQuit()
    {
        AnalyticsUtilTracker.AppKilled();
        if (Flush())
            transport.WaitUntilSent();
        transport.Reset();
        NEngineEvents.ApplicationEnteredBackground -= OnEnteredBackground;
        NEngineEvents.ApplicationEnteredForeground -= AnalyticsUtilTracker.AppResumed;
        NEngineEvents.ApplicationQuit -= OnQuit;
    }
}
