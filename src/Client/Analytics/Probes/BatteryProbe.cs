namespace Gloamcraft.Client;

/// <summary>Reports what a stretch of time has cost the battery, if the device was on it throughout.</summary>
public sealed class BatteryProbe(DeviceInfo device)
{
    private const int Discharging = 2;

    private float startLevel = device.GetBatteryLevel();
    private double startTime = Clock.RealTime;
    private bool isValid = true;

    public void CheckStatus() => isValid &= device.GetBatteryStatus() == Discharging;

    /// <summary>Ends this stretch and begins the next.</summary>
    public void Report(string scene, bool? battleAgainstAi, double leastSeconds = 0)
    {
        var level = device.GetBatteryLevel();
        var elapsed = Clock.RealTime - startTime;
        if (isValid && level != DeviceInfo.Unknown && level < startLevel && elapsed > leastSeconds)
            AnalyticsZlTracker.BatteryDelta(scene, startLevel - level, (float)elapsed, battleAgainstAi);
        Restart();
    }

    public void Restart() => (startLevel, startTime, isValid) = (device.GetBatteryLevel(), Clock.RealTime, true);
}
