using System.IO;
using System.Linq;
using Gloamcraft.Client;
using Gloamcraft.Platform;

namespace Gloamcraft.Game;

/// <summary>Renders the recipes of sounds to files, to listen to.</summary>
internal sealed class SoundsCommand : Command
{
    public override string Name => "sounds";
    public override string Usage => "FOLDER [--only PATH]";
    public override string Summary => "Writes the game's sounds as files and says how long and how loud they are.";

    public override string Details => """
          --only PATH   those whose resource path begins so, such as Audio/Music
        """;

    public override int Run(Arguments arguments)
    {
        var only = arguments.Option("only") ?? "Audio/";
        var folder = arguments.Word("folder");
        arguments.End();
        ClientProgram.RegisterContent();
        var recipes = Content.List("Audio").Where(path => path.StartsWith(only, StringComparison.OrdinalIgnoreCase))
            .Select(path => (Path: path, Recipe: Content.Load<SoundRecipe>(path))).Where(sound => sound.Recipe != null).ToList();
        if (recipes.Count == 0)
            throw new UsageException($"There is no sound at '{only}'.");
        foreach (var line in recipes.AsParallel().AsOrdered().Select(sound => Write(folder, sound.Path, sound.Recipe!)))
            Console.WriteLine(line);
        return 0;
    }

    private static string Write(string folder, string path, SoundRecipe recipe)
    {
        var sound = SoundRenderer.Render(recipe);
        var file = Path.Combine(folder, path + ".wav");
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllBytes(file, WaveFile.Write(sound.Samples, sound.SampleRate, 2));
        return $"{path}: {SoundReport.Of(sound.Samples, sound.SampleRate)}";
    }
}
