using System.Diagnostics;
using System.Globalization;
using System.Runtime;
using System.Text.Json;

namespace Gloamcraft.Battle.Tests;

/// <summary>Plays the scripted battle in a new process, because some settings cannot change within a process.</summary>
internal static class OtherProcess
{
    /// <summary>The output of the other process: the settings that applied there, and the result of its battle.</summary>
    internal sealed record Report(bool IsServerGC, string Culture, double HoursFromUtc, BattleCourse Course);

    public static Report Play(Dictionary<string, string> environment, string culture, int dumpedTick)
    {
        var assembly = typeof(OtherProcess).Assembly.Location;
        var start = new ProcessStartInfo(
            Environment.ProcessPath!, ["exec", assembly, culture, dumpedTick.ToString(CultureInfo.InvariantCulture)])
        {
            RedirectStandardOutput = true,
        };
        foreach (var (name, value) in environment)
            start.Environment[name] = value;
        using var program = new ChildProgram(start);
        var answer = program.Output.ReadToEnd();
        Assert.Null(program.WaitForFault().Result);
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
