using System.IO;
using System.Linq;
using Gloamcraft.Client;
using Gloamcraft.Platform;

namespace Gloamcraft.Game.Tests;

public sealed class ReachTests
{
    [Fact]
    public void Unreachable_content_is_reported() => FreshProgram.Run(() =>
    {
        var folder = Directory.CreateTempSubdirectory("unmet");
        void Write(string path, string text)
        {
            var file = Path.Combine(folder.FullName, path);
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            File.WriteAllText(file, text);
        }

        // The unit no longer uses its effect, a text is no longer shown, and a button is used again.
        Write("ArtPrefabs/Characters/Minions/Minion_Necromancer.xml", "<Object name='Minion_Necromancer'><MinionView/></Object>");
        Write("UIPrefabs/Battle/UnitSpell.xml", """
            <Object name="UnitSpell"><BaseCardRenderer/><NRangeStepper/><UITexture mTexture="UITextures/Misspelt"/></Object>
            """);
        Write("Localizations/Left.txt", "left_by_somebody=Nobody reads this.");
        Write("ArtPrefabs/Spells/Motion/HotspotMachine.xml", "<Machine/>");
        ClientProgram.RegisterContent();
        Content.Open(Repository.Content, folder.FullName);
        var faults = string.Join('\n', ReachCheck.Faults());
        folder.Delete(true);

        foreach (var unmet in (string[])
            ["CardRendererBuff", "Effects/Units/Transmute", "left_by_somebody", "'StateProgress'", "'NRangeStepper' is in use",
            "names 'UITextures/Misspelt'"])
        {
            Assert.Contains(unmet, faults);
        }
    });

    [Fact]
    public void Unused_controls_are_shown_in_GUI_scenes()
    {
        var folder = Path.Combine(Repository.Root, "tests", "Gui.Scenes");
        var scenes = string.Join('\n', new[] { "*.cs", "*.xml" }
            .SelectMany(kind => Directory.EnumerateFiles(folder, kind, SearchOption.AllDirectories))
            .Where(file => !file.Contains("/obj/") && !file.Contains("/bin/")).Select(File.ReadAllText));
        var shown = File.ReadLines(Path.Combine(Repository.Root, "src", "Game", "Reach", UnreachedAllowList.File))
            .SkipWhile(line => !line.Contains("tests/Gui.Scenes")).Skip(1).TakeWhile(line => line != "")
            .SelectMany(line => line.Split(' ')).ToList();
        Assert.NotEmpty(shown);
        Assert.All(shown, name => Assert.Contains(name, scenes));
    }
}
