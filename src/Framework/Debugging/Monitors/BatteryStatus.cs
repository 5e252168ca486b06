namespace Gloamcraft.Framework;

public readonly record struct BatteryStatusDescriptor(float PowerLevel, float Temperature, float Voltage, float Current);

/// <summary>
/// The battery, for tools that watch a long test. Where the device's plug-in knows none, currents are 0 and all else is -1.
/// </summary>
public static class BatteryStatus
{
    private const string Prefix = "Battery.";
    private const int Unavailable = -1;

    private static NAndroidJavaObject Activity => NAndroidJavaObject.GetEngineActivitySafe();

    private static NAndroidJavaObject? Meters => Activity.Call<NAndroidJavaObject>("getSystemService", BatteryManager.Name);

    /// <summary>In percent.</summary>
    [ExecutableCommand(Prefix)]
    public static float GetBatteryLevel() => 100f * Told("level") / Told("scale") ?? Unavailable;

    [ExecutableCommand(Prefix)]
    public static long GetBatteryRemainingEnergynWh() =>
        Meters?.Call<long>("getLongProperty", BatteryManager.EnergyCounter) is { } energy and not long.MinValue
            ? energy
            : Unavailable;

    [ExecutableCommand(Prefix)]
    public static int GetBatteryCapacityInuAh() => Measured(BatteryManager.ChargeCounter) ?? Unavailable;

    [ExecutableCommand(Prefix)]
    public static int GetBatteryCurrentAverageInuA() => Measured(BatteryManager.CurrentAverage) ?? 0;

    [ExecutableCommand(Prefix)]
    public static int GetBatteryCurrentInuA() => Measured(BatteryManager.CurrentNow) ?? 0;

    /// <summary>In degrees Celsius.</summary>
    [ExecutableCommand(Prefix)]
    public static float GetBatteryTemperature() => Told("temperature") / 10f ?? Unavailable;

    [ExecutableCommand(Prefix)]
    public static float GetBatteryVoltage() => Told("voltage") / 1000f ?? Unavailable;

    [ExecutableCommand(Prefix)]
    public static BatteryStatusDescriptor GetBatteryLevelDescriptor() =>
        new(GetBatteryLevel(), GetBatteryTemperature(), GetBatteryVoltage(), GetBatteryCurrentInuA());

    /// <summary>Asking without a receiver gives the last broadcast, and subscribes to none.</summary>
    private static int? Told(string name) => Activity.Call<object>("registerReceiver", null, BatteryBroadcast.Action) is { } state
        ? Known(new NAndroidJavaObject(state, nameof(BatteryBroadcast)).Call<int>("getIntExtra", name, int.MinValue))
        : null;

    private static int? Measured(int meter) => Known(Meters?.Call<int>("getIntProperty", meter));

    private static int? Known(int? value) => value == int.MinValue ? null : value;
}
