using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>
/// Reports frame times and memory use every twenty seconds and at the end of each scene. The report for a scene also contains
/// the battery use and the connection errors.
/// </summary>
public sealed class PerformanceTracker : GenericSceneSingleton<PerformanceTracker>
{
    private const double MeasurementInterval = 20;

    /// <summary>In seconds. The battery use of a shorter period is not meaningful.</summary>
    private const double ShortestSession = 30;

    private readonly FrameCounter frames = new();
    private readonly ConnectionErrorProbe connectionErrors = new();
    private readonly BatteryProbe sceneBattery = new(DeviceInfo.Instance);
    private readonly BatteryProbe sessionBattery = new(DeviceInfo.Instance);
    private string currentMainScene = Scenes.Current.Name;
    private double measurementStartTime = Clock.RealTime;
    private bool sceneWasJustLoaded = true;
    private bool playingAgainstAiInThisBattle;

    // The state of the battle when this measurement began.
    private float battleStartTime = MeasurementInfo.NotMeasured;
    private bool battleAgainstAi;

    private static float? BattleTime => Navigation.Instance.IsOnBattleScene ? BattleMaster.Instance.Timeline?.CurrentTime : null;

    protected override void Init()
    {
        Scenes.SceneLoaded += OnSceneLoaded;
        NEngineEvents.EndOfFrame += OnEndOfFrame;
        // This must run before the analytics facade sends the collected events.
        NEngineEvents.ApplicationEnteredBackgroundDelegate.Subscribe(-1, OnEnteredBackground);
        NEngineEvents.ApplicationEnteredForeground += sessionBattery.Restart;
    }

    protected override void EngineUpdate()
    {
        if (Clock.RealTime - measurementStartTime > MeasurementInterval)
            FinalizeMeasurement();
    }

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        Scenes.SceneLoaded -= OnSceneLoaded;
        NEngineEvents.EndOfFrame -= OnEndOfFrame;
        NEngineEvents.ApplicationEnteredBackground -= OnEnteredBackground;
        NEngineEvents.ApplicationEnteredForeground -= sessionBattery.Restart;
    }

    private void OnEnteredBackground() => sessionBattery.Report("EntireSession", false, ShortestSession);

    private void OnEndOfFrame()
    {
        if (sceneWasJustLoaded)
            frames.TargetFrameRate = Clock.TargetFrameRate;
        sceneWasJustLoaded = false;
        frames.OnEndOfFrame(Clock.RealTime);
    }

    private void OnSceneLoaded(Scene scene, bool additive)
    {
        if (additive)
            return;
        FinalizeMeasurement();
        sceneBattery.Report(currentMainScene, playingAgainstAiInThisBattle ? true : null);
        connectionErrors.Report(currentMainScene);
        currentMainScene = scene.Name;
        sceneWasJustLoaded = true;
        playingAgainstAiInThisBattle = false;
    }

    private void FinalizeMeasurement()
    {
        var isOnWifi = Services.Network.Reachability == NetworkReachability.ReachableViaLocalAreaNetwork;
        Services.CrashReporter.SetKey("Wifi", isOnWifi ? "true" : "false");
        AnalyticsZlTracker.Performance(Measure());
        frames.Clear();
        measurementStartTime = Clock.RealTime;
        battleStartTime = BattleTime ?? MeasurementInfo.NotMeasured;
        battleAgainstAi = BattleTime != null && BattleMaster.Instance.OpponentPlayer is AIWizardPlayer;
        playingAgainstAiInThisBattle |= battleAgainstAi;
        sceneBattery.CheckStatus();
        sessionBattery.CheckStatus();
    }

    private MeasurementInfo Measure()
    {
        var device = DeviceInfo.Instance;
        var end = frames.LastEndOfFrameTime ?? Clock.RealTime;
        return new MeasurementInfo
        {
            SceneName = currentMainScene,
            StartTime = (float)measurementStartTime,
            EndTime = (float)end,
            BattleStartTime = BattleTime == null ? MeasurementInfo.NotMeasured : battleStartTime,
            BattleEndTime = BattleTime ?? MeasurementInfo.NotMeasured,
            FrameCount = frames.FrameCount,
            DroppedFrameCount = frames.DroppedFrameCount,
            TargetFrameRate = frames.TargetFrameRate,
            Framerate = end > measurementStartTime ? (float)(frames.FrameCount / (end - measurementStartTime)) : 0,
            FrametimeBins = frames.Bins,
            BatteryLevel = device.GetBatteryLevel(),
            BatteryStatus = device.GetBatteryStatus(),
            DeviceFreeMem = device.GetFreeMemory(),
            DeviceTotalMem = device.GetTotalMemory(),
            DeviceUsedMem = device.GetUsedMemory(),
            BattleAgainstAi = battleAgainstAi ? true : null,
        };
    }
}
