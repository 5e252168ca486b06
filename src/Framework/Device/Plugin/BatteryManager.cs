namespace Gloamcraft.Framework;

/// <summary>The battery's meters, by number. One that measures nothing gives the smallest number there is.</summary>
internal sealed class BatteryManager
{
    public const string Name = "batterymanager";
    public const int ChargeCounter = 1, CurrentNow = 2, CurrentAverage = 3, EnergyCounter = 5;

    public int GetIntProperty(int property) => property switch
    {
        ChargeCounter => Services.Battery.Read()?.MicroampereHours,
        CurrentNow => Services.Battery.Read()?.Microamperes,
        CurrentAverage => Services.Battery.Read()?.MeanMicroamperes,
        _ => null,
    } ?? int.MinValue;

    public long GetLongProperty(int property) =>
        (property == EnergyCounter ? Services.Battery.Read()?.NanowattHours : null) ?? long.MinValue;
}
