using System.IO;
using System.Linq;
using Gloamcraft.Client;
using Gloamcraft.Platform;

namespace Gloamcraft.Game;

/// <summary>Renders sounds to audio files or pictures.</summary>
internal sealed class SoundsCommand : Command
{
    private const int UnixTime = 800;

    public override string Name => "sounds";
    public override string Usage => "FOLDER [--only PATH] [--pictures]";
    public override string Summary => "Exports all sounds as WAV files, and prints their length and loudness.";

    public override string Details => """
          --only PATH   Only sounds whose resource path starts with PATH, such as Audio/Music.
          --pictures    Also saves a picture of each sound, with notes, loudness and spectrum.
        """;

    public override int Run(Arguments arguments)
    {
        var only = arguments.Option("only") ?? "Audio/";
        var pictures = arguments.Flag("pictures");
        var folder = arguments.Word("folder");
        arguments.End();
        ClientProgram.RegisterContent();
        var recipes = Content.List("Audio").Where(path => path.StartsWith(only, StringComparison.OrdinalIgnoreCase))
            .Select(path => (Path: path, Recipe: Content.Load<SoundRecipe>(path))).Where(sound => sound.Recipe != null).ToList();
        if (recipes.Count == 0)
            throw new UsageException($"There is no sound at '{only}'.");
        foreach (var line in recipes.AsParallel().AsOrdered().Select(sound => Write(folder, sound.Path, sound.Recipe!, pictures)))
            Console.WriteLine(line);
        return 0;
    }

    private static string Write(string folder, string path, SoundRecipe recipe, bool picture)
    {
        var sound = SoundRenderer.Render(recipe);
        var samples = sound.Samples;
        var file = Path.Combine(folder, path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllBytes(file + ".wav", WaveFile.Write(samples, sound.SampleRate, 2));

        var score = recipe is Tune tune ? new Score(tune) : null;
        var spectrum = new Spectrum(sound, UnixTime);
        if (picture)
        {
            using var drawing = new SoundPicture(sound, score, spectrum);
            drawing.Save(file + ".png");
        }

        var report = SoundReport.Of(samples, sound.SampleRate);
        var lines = new List<string> { $"{path}: {report}, {SoundFigures.Describe(sound, spectrum)}" };
        if (score != null)
            lines.AddRange(ScoreFigures.Describe(((Tune)recipe).parts, score).Select(line => "  " + line));
        return string.Join(Environment.NewLine, lines);
    }
}
