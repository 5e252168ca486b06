namespace Gloamcraft.Platform;

public interface IBattery
{
    /// <summary>Returns null when the device has no battery or doesn't report it.</summary>
    BatteryReading? Read();
}

/// <summary>Values that the device doesn't measure are null.</summary>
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
