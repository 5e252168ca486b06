/*
 * Puts a scripted reading into Services.Battery, checks what BatteryStatus makes of it, and
 * restores the shared service afterwards.
 */
namespace Gloamcraft.Framework.Tests;

public sealed class BatteryTests : IDisposable
{
    private readonly IBattery before = Services.Battery;

    public void Dispose() => Services.Battery = before;

    [Fact]
    public void Battery_values_are_converted_to_usual_units_and_missing_ones_are_unavailable()
    {
        // 312 is divided by 10 and 4123 by 1000. The current and the capacity aren't given, and
        // come out as 0 and -1.
        Services.Battery = new Scripted(new(45, 312, 4123) { MeanMicroamperes = 900, NanowattHours = 5_000_000_000 });

        Assert.Equal(new BatteryStatusDescriptor(45, 31.2f, 4.123f, Current: 0), BatteryStatus.GetBatteryLevelDescriptor());
        Assert.Equal(900, BatteryStatus.GetBatteryCurrentAverageInuA());
        Assert.Equal(5_000_000_000, BatteryStatus.GetBatteryRemainingEnergynWh());
        Assert.Equal(-1, BatteryStatus.GetBatteryCapacityInuAh());
    }

    private sealed class Scripted(BatteryReading reading) : IBattery
    {
        public BatteryReading? Read() => reading;
    }
}
