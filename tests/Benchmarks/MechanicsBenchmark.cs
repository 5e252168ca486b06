using System.Diagnostics;
using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Client;
using Gloamcraft.Platform;

namespace Gloamcraft.Benchmarks;

/// <summary>Measures how long reading all records takes in a new process, and again in the same process.</summary>
internal static class MechanicsBenchmark
{
    public static void Run()
    {
        var clock = Stopwatch.StartNew();
        ClientProgram.RegisterContent();
        Console.WriteLine($"registration: {clock.Elapsed.TotalMilliseconds:0} ms");
        for (var round = 0; round < 3; round++)
        {
            clock.Restart();
            Content.Open();
            var records = Content.List("GameMechanics").Count(path => Content.Load<BaseMechanicsSettings>(path) != null);
            Console.WriteLine($"{records} records: {clock.Elapsed.TotalMilliseconds:0} ms");
        }
        clock.Restart();
        var provider = new ResourceSettingsProvider(Content.Load<BaseMechanicsSettings>);
        SettingsProvider.UseOnThisThread(provider);
        var levels = 0;
        foreach (var type in Enum.GetValues<SpellType>().Where(type => SpellTypeUtil.SpellSettings(type) != null))
        {
            var table = SpellTypeUtil.UpgradeTable(type)!;
            for (var level = 0; level <= table.MaxLevel; level++)
            {
                for (var sub = 0; sub <= table.MaxSubLevel(level); sub++, levels++)
                    provider.SpellSettingFor(type, new LevelInfo(level, sub, table));
            }
        }
        Console.WriteLine($"cards at {levels} levels: {clock.Elapsed.TotalMilliseconds:0} ms");
    }
}
