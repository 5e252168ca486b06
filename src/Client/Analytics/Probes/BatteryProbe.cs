namespace Gloamcraft.Client;

/// <summary>Measures the battery use over a period, if the device ran on battery during all of it.</summary>
public sealed class BatteryProbe(DeviceInfo device)
{
    private const int Discharging = 2;

    private float startLevel = device.GetBatteryLevel();
    private double startTime = Clock.RealTime;
    private bool isValid = true;

    public void CheckStatus() => isValid &= device.GetBatteryStatus() == Discharging;

    /// <summary>Reports the current period and starts the next one.</summary>
    public void Report(string scene, bool? battleAgainstAi, double leastSeconds = 0)
    {
        var level = device.GetBatteryLevel();
        var elapsed = Clock.RealTime - startTime;
        if (isValid && level != DeviceInfo.Unknown && level < startLevel && elapsed > leastSeconds)
            AnalyticsZlTracker.BatteryDelta(scene, startLevel - level, (float)elapsed, battleAgainstAi);
        Restart();
    }

    public void Restart()
    {
        startLevel = device.GetBatteryLevel();
        startTime = Clock.RealTime;
        isValid = true;
    }
}
