using System.IO;
using System.Linq;

namespace Gloamcraft.Game.Tests;

public sealed class PlaythroughScriptTests
{
    /// <summary>A time that is far from the daily and weekly changes of shop and offers.</summary>
    private static readonly DateTime MondayMorning = new(2030, 1, 7, 9, 0, 0, DateTimeKind.Utc);

    public static TheoryData<string> Names =>
        [.. typeof(Script).Assembly.GetManifestResourceNames().Select(name => Path.GetFileNameWithoutExtension(name))];

    [DisplayTheory]
    [MemberData(nameof(Names))]
    public void Playthrough_script_runs_to_its_end(string name) => Script.RunKept(name, new PlayOptions { Date = MondayMorning });
}
