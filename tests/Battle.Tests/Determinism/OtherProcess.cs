using System.Diagnostics;
using System.Globalization;
using System.Runtime;
using System.Text.Json;

namespace Gloamcraft.Battle.Tests;

/// <summary>The scripted battle in a process of its own, for what can't change within one.</summary>
internal static class OtherProcess
{
    /// <summary>What the other process says: where it ran, and how its battle went.</summary>
    internal sealed record Report(bool IsServerGC, string Culture, double HoursFromUtc, BattleCourse Course);

    public static Report Play(Dictionary<string, string> environment, string culture, int dumpedTick)
    {
        var program = typeof(OtherProcess).Assembly.Location;
        var start = new ProcessStartInfo(
            Environment.ProcessPath!, ["exec", program, culture, dumpedTick.ToString(CultureInfo.InvariantCulture)])
        {
            RedirectStandardOutput = true,
        };
        foreach (var (name, value) in environment)
            start.Environment[name] = value;
        using var process = Process.Start(start)!;
        var answer = process.StandardOutput.ReadToEnd();
        process.WaitForExit();
        Assert.Equal(0, process.ExitCode);
        return JsonSerializer.Deserialize<Report>(answer)!;
    }

    private static int Main(string[] args)
    {
        CultureInfo.CurrentCulture = CultureInfo.DefaultThreadCurrentCulture = new CultureInfo(args[0]);
        var course = ScriptedBattle.Play(int.Parse(args[1], CultureInfo.InvariantCulture)).Left;
        Console.Out.Write(JsonSerializer.Serialize(new Report(
            GCSettings.IsServerGC, CultureInfo.CurrentCulture.Name, TimeZoneInfo.Local.BaseUtcOffset.TotalHours, course)));
        return 0;
    }
}
