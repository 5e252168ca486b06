using System.IO;
using System.Linq;

namespace Gloamcraft.Game.Tests;

public sealed class KeptScriptTests
{
    public static TheoryData<string> Names => [.. typeof(Script).Assembly.GetManifestResourceNames().Select(name => Path.GetFileNameWithoutExtension(name))];

    [DisplayTheory]
    [MemberData(nameof(Names))]
    public void A_script_plays_to_its_end(string name) => Script.RunKept(name);
}
