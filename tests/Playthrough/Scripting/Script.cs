using System.IO;
using System.Linq;

namespace Gloamcraft.Playthrough;

/// <summary>
/// Runs scripts with one step in each line. Lines that begin with "#" are comments. Each start of the program uses a new process.
/// </summary>
public static class Script
{
    /// <summary>Runs one of the scripts in the project.</summary>
    public static void RunKept(string name, PlayOptions? options = null)
    {
        using var reader = new StreamReader(typeof(Script).Assembly.GetManifestResourceStream(name + ".play")
            ?? throw new FileNotFoundException($"There is no script '{name}'."));
        Run(reader.ReadToEnd(), options);
    }

    /// <summary>
    /// Runs a script. If a step fails, it saves a picture and throws a <see cref="PlayException"/> with the step's line.
    /// </summary>
    public static void Run(string script, PlayOptions? options = null)
    {
        options ??= new PlayOptions();
        var lines = script.Split('\n').Select((text, i) => new Line(i + 1, text.Trim()))
            .Where(line => line.Text is not ("" or ['#', ..])).ToList();
        if (lines is [{ Text: ScriptStep.Veteran }, .. var rest])
        {
            options = options with { Veteran = true };
            lines = rest;
        }
        else if (lines is [{ Text: ScriptStep.Newcomer }, .. var after])
        {
            options = options with { Tutorials = true };
            lines = after;
        }
        // Render sounds only if the script records them, because that takes long.
        options = options with { Sounds = options.Sounds || lines.Exists(line => line.Text.StartsWith(ScriptStep.Record)) };
        options = options with
        {
            HasWeakLine = options.HasWeakLine
                || lines.Exists(line => line.Text.StartsWith(ScriptStep.Down) || line.Text.StartsWith(ScriptStep.WeakLine)),
        };
        // Check all steps first, so that a mistake does not appear only after some minutes.
        foreach (var line in lines.Where(line => line.Text != ScriptStep.Restart))
            At(line, null, () => ScriptStep.Parse(line.Text));
        var scratch = options.DataFolder == "" ? Directory.CreateTempSubdirectory("play-") : null;
        try
        {
            foreach (var visit in Visits(lines))
                RunInFreshProgram(visit, options with { DataFolder = scratch?.FullName ?? options.DataFolder });
        }
        finally
        {
            scratch?.Delete(recursive: true);
        }
    }

    private static List<List<Line>> Visits(List<Line> lines)
    {
        List<List<Line>> visits = [[]];
        foreach (var line in lines)
        {
            if (line.Text == ScriptStep.Restart)
                visits.Add([]);
            else
                visits[^1].Add(line);
        }
        return visits;
    }

    private static void RunInFreshProgram(List<Line> lines, PlayOptions options) => FreshProgram.Run(() =>
    {
        using var play = Play.Start(options);
        foreach (var line in lines)
            At(line, play, () => ScriptStep.Parse(line.Text)(play));
    });

    private static void At(Line line, Play? play, Action step)
    {
        try
        {
            step();
        }
        catch (Exception error)
        {
            var why = error is PlayException or LoggedErrorException ? error.Message : error.ToString();
            throw new PlayException($"Line {line.Number}, '{line.Text}': {why}{PictureOf(play)}") { IsWhole = true };
        }
    }

    private static string PictureOf(Play? play)
    {
        if (play is not { HasPictures: true })
            return "";
        var file = Path.Combine(Path.GetTempPath(), $"playthrough-{Environment.ProcessId}.png");
        // Ignore further errors, which are probably caused by the first one.
        play.Expect("").Shot(file);
        return $"\nA picture of it: {file}";
    }

    private sealed record Line(int Number, string Text);
}
