namespace Gloamcraft.Framework;

/// <summary>
/// Sends the trackers' events, and reports by itself when the program goes to the background, returns and quits.
/// </summary>
public class VorhaleAnalytics : GenericSingleton<VorhaleAnalytics>
{
    /// <summary>Runs before the sessions are disconnected.</summary>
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

    /// <summary>Starts sending. Without an address no event is ever sent. The method is called again after each logout.</summary>
    public void StartAnalytics(string? address, int port)
    {
        if (!NApplication.IsPlaying || string.IsNullOrWhiteSpace(address))
            return;
        transport.Reset();
        transport.StartAnalytics(address, port);
        // Subscribing twice is safe: these events keep only one copy of equal handlers.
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
