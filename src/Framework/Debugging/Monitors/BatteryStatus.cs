/*
 * Converts readings of the battery service into the units that the commands report. Each getter
 * asks the service anew and substitutes a fallback when the reading is null, so nothing is cached
 * between calls.
 */
namespace Gloamcraft.Framework;

/// <summary>
/// Holds percent, degrees Celsius and volts, but the current stays in microamperes.
/// </summary>
public readonly record struct BatteryStatusDescriptor(float PowerLevel, float Temperature, float Voltage, float Current);

/// <summary>
/// Reads the battery's state, for tools that supervise a long test. If there is no battery, currents are 0 and all other values
/// are -1.
/// </summary>
public static class BatteryStatus
{
    private const string Prefix = "Battery.";
    private const int Unavailable = -1;

    private static BatteryReading? Battery => Services.Battery.Read();

    /// <summary>In percent.</summary>
    [ExecutableCommand(Prefix)]
    public static float GetBatteryLevel() => Battery?.Percent ?? Unavailable;

    [ExecutableCommand(Prefix)]
    public static long GetBatteryRemainingEnergynWh() => Battery?.NanowattHours ?? Unavailable;

    [ExecutableCommand(Prefix)]
    public static int GetBatteryCapacityInuAh() => Battery?.MicroampereHours ?? Unavailable;

    /// <summary>
    /// Falls back to 0 because -1 would look like a tiny current.
    /// </summary>
    [ExecutableCommand(Prefix)]
    public static int GetBatteryCurrentAverageInuA() => Battery?.MeanMicroamperes ?? 0;

    [ExecutableCommand(Prefix)]
    public static int GetBatteryCurrentInuA() => Battery?.Microamperes ?? 0;

    /// <summary>In degrees Celsius.</summary>
    [ExecutableCommand(Prefix)]
    public static float GetBatteryTemperature() => Battery?.TenthsOfDegree / 10f ?? Unavailable;

    /// <summary>
    /// The float divisor keeps the fraction: 3850 millivolts give 3.85. The division comes before
    /// the fallback, so a missing battery yields -1 and not -0.001.
    /// </summary>
    [ExecutableCommand(Prefix)]
    public static float GetBatteryVoltage() => Battery?.Millivolts / 1000f ?? Unavailable;

    /// <summary>
    /// Takes four separate readings, so the values may stem from slightly different moments.
    /// </summary>
    [ExecutableCommand(Prefix)]
    public static BatteryStatusDescriptor GetBatteryLevelDescriptor() =>
        new(GetBatteryLevel(), GetBatteryTemperature(), GetBatteryVoltage(), GetBatteryCurrentInuA());
}
