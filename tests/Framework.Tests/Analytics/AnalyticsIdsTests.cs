/*
 * Checks how AnalyticsIdsProvider keeps the device's guid and the next event number in two files.
 * Each RunWithTwoEvents stands for one run of the program: its own Stage on the shared folder, two
 * numbers taken, then the end of the engine, so that the next run must read the files again.
 */
using System.IO;

namespace Gloamcraft.Framework.Tests;

public sealed class AnalyticsIdsTests : IDisposable
{
    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("ids");

    private string GuidFile => Path.Combine(folder.FullName, "analytics_device_guid.txt");
    private string OrderFile => Path.Combine(folder.FullName, "analytics_next_order.bytes");

    /// <summary>Terminating the engine clears the ids that an earlier test has loaded.</summary>
    public AnalyticsIdsTests()
    {
        using var stage = new Stage();
        stage.Step();
    }

    public void Dispose() => folder.Delete(recursive: true);

    [Theory]
    [InlineData("nothing", 3, true, 0)]
    [InlineData("guid lost", 3, false, 0)]
    [InlineData("guid empty", 3, false, 0)]
    [InlineData("order lost", 1, true, 0)]
    [InlineData("order short", 1, false, 1)]
    public void Next_run_continues_with_the_ids_that_are_left_after_damage(string damage, long order, bool keepsGuid, int errors)
    {
        var first = RunWithTwoEvents();
        Assert.Equal((1, 36, 0), (first.Order, first.Guid.Length, first.Errors));
        // The file holds the next number to give out, here 3 after 1 and 2, as eight bytes with
        // the lowest first.
        Assert.Equal([3, 0, 0, 0, 0, 0, 0, 0], File.ReadAllBytes(OrderFile));
        var file = damage.StartsWith("guid") ? GuidFile : OrderFile;
        if (damage.EndsWith("lost"))
            File.Delete(file);
        else if (damage != "nothing")
            File.WriteAllBytes(file, new byte[damage.EndsWith("short") ? 7 : 0]);

        var second = RunWithTwoEvents();
        Assert.Equal((order, keepsGuid, errors), (second.Order, second.Guid == first.Guid, second.Errors));
        // An empty guid file stays empty; in the other cases the file holds the guid that the run
        // reported.
        Assert.Equal(damage == "guid empty" ? "" : second.Guid, File.ReadAllText(GuidFile));
        // The second run used two numbers, so the third goes on from there, also where damage made
        // the count restart at 1.
        Assert.Equal(order + 2, RunWithTwoEvents().Order);
    }

    private (long Order, string Guid, int Errors) RunWithTwoEvents()
    {
        using var stage = new Stage(folder.FullName);
        stage.Step();
        var order = AnalyticsIdsProvider.GetNextOrder();
        AnalyticsIdsProvider.GetNextOrder();
        // The errors are counted last, so that those from reading either id are included.
        return (order, AnalyticsIdsProvider.GetDeviceGuid(), stage.Errors.Count);
    }
}
