namespace Gloamcraft.Framework;

public readonly record struct BatteryStatusDescriptor(float PowerLevel, float Temperature, float Voltage, float Current);

/// <summary>
/// The battery, for tools that watch a long test. Only phones tell these figures: here each says "unavailable".
/// </summary>
public static class BatteryStatus
{
    private const int Unavailable = -1;

    public static float GetBatteryLevel() => Unavailable;
    public static long GetBatteryRemainingEnergynWh() => Unavailable;
    public static int GetBatteryCapacityInuAh() => Unavailable;
    public static int GetBatteryCurrentAverageInuA() => 0;
    public static int GetBatteryCurrentInuA() => 0;
    public static float GetBatteryTemperature() => Unavailable;
    public static float GetBatteryVoltage() => Unavailable;

    public static BatteryStatusDescriptor GetBatteryLevelDescriptor() =>
        new(GetBatteryLevel(), GetBatteryTemperature(), GetBatteryVoltage(), GetBatteryCurrentInuA());
}
