namespace Gloamcraft.Game.Tests;

public sealed class MonitorTests
{
    [Theory]
    [InlineData(-5, "-5 B")]
    [InlineData(1023, "1023 B")]
    [InlineData(1024, "1.0KB")]
    [InlineData(1_000_000, "976.6KB")]
    [InlineData(1_048_576, "1.0MB")]
    public void Byte_counts_are_formatted_with_units(long bytes, string text) =>
        Assert.Equal(text, ProfilerCommands.HumanReadableByteCount(bytes).Replace(',', '.'));

    [Fact]
    public void Measured_sections_can_be_nested_and_are_cleared_when_the_monitor_is_disabled()
    {
        StaticMonitor.IsEnabled = true;
        StaticMonitor.StartMeasure("A");
        StaticMonitor.StartMeasure("B");
        StaticMonitor.StopMeasureIncremental();
        StaticMonitor.StopMeasure();
        Assert.Matches(@"^A: Avg=[\d.,]+;\s+B: Avg=[\d.,]+;\s+$", StaticMonitor.LogAllActive());
        Assert.Throws<InvalidOperationException>(StaticMonitor.StopMeasure);

        StaticMonitor.IsEnabled = false;
        StaticMonitor.StartMeasure("C");
        Assert.Equal("", StaticMonitor.LogAllActive());
    }
}
