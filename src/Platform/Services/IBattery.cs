namespace Gloamcraft.Platform;

public interface IBattery
{
    /// <summary>None where the device does not tell.</summary>
    BatteryReading? Read();
}

/// <summary>A figure that the device does not measure is none.</summary>
public sealed record BatteryReading(int Percent, int TenthsOfDegree, int Millivolts)
{
    public int? MicroampereHours { get; init; }
    public int? Microamperes { get; init; }
    public int? MeanMicroamperes { get; init; }
    public long? NanowattHours { get; init; }
}

internal sealed class UnknownBattery : IBattery
{
    public BatteryReading? Read() => null;
}
