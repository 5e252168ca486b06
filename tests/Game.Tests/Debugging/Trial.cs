using System.Linq;
using System.Text.RegularExpressions;
using Gloamcraft.Client;
using Gloamcraft.Platform;

namespace Gloamcraft.Game.Tests;

/// <summary>
/// A line for the console, and a check that it has worked. "#" in the line stands for the last id that a command has printed.
/// </summary>
internal sealed record Trial(string Line, Func<Play, string, bool> HasWorked)
{
    public static long Id { get; private set; }

    /// <summary>Brings the program into the state that the line needs.</summary>
    public Action<Play>? Before { get; init; }

    public static Trial Says(string line, string pattern) =>
        new(line, (_, answer) => Regex.IsMatch(answer, pattern)) { IsRefusal = pattern.StartsWith("^ERROR") };

    /// <summary>For the few commands that do nothing and exist only because scripts call them.</summary>
    public static Trial DoesNothing(string line) => Says(line, "^$");

    /// <summary>The line must make the condition true. It must be false before.</summary>
    public static Trial Makes(string line, Func<bool> isSo) =>
        Ends(line, isSo) with { Before = _ => Assert.False(isSo(), "It was so already.") };

    public static Trial Shows(string line, string what) => new(line, (play, answer) => IsTaken(answer) && play.Sees(what))
    {
        Before = play => play.Gone(what),
    };

    public static Trial Opens<T>(string line) where T : class =>
        Ends(line, Exists<T>) with { Before = play => play.Cleared().Until(() => !Exists<T>(), "the earlier one to go") };

    public static Trial Sounds(string line, Func<AudioEventRecorder, bool> hasHeard)
    {
        var recorder = new AudioEventRecorder();
        return Makes(line, () => hasHeard(recorder)).After(_ =>
        {
            AudioSystem.Terminate();
            AudioSystem.Initialize(recorder);
        });
    }

    public static Trial Logs(string line, string words) =>
        new(line, (play, _) => play.TakeLog().Any(entry => entry.Contains(words)))
        {
            Before = play => play.Expect(words).TakeLog(),
        };

    public static Trial Changes<T>(string line, Func<T> measure)
    {
        T? before = default;
        return Ends(line, () => !Equals(measure(), before)) with { Before = _ => before = measure() };
    }

    public static Trial Adds(string line, long amount, Func<long> measure)
    {
        long before = 0;
        return Ends(line, () => measure() == before + amount) with { Before = _ => before = measure() };
    }

    public static bool Exists<T>() where T : class => SceneObject.FindComponent<T>() != null;

    /// <summary>The line must be refused, so this is not a test of what its command does.</summary>
    public bool IsRefusal { get; private init; }

    public Trial After(Action<Play> step) => this with { Before = step + Before };

    /// <summary>Runs all trials, even after a failure, so that one start of the program reports all of them.</summary>
    public static void RunAll(Play play, IEnumerable<Trial> trials)
    {
        string[] failures = [.. trials.Select(trial => trial.Run(play)).OfType<string>()];
        Assert.True(failures.Length == 0, string.Join('\n', failures));
    }

    private static Trial Ends(string line, Func<bool> isSo) => new(line, (_, answer) => IsTaken(answer) && isSo());

    private static bool IsTaken(string answer) => !answer.StartsWith(CommandHost.ErrorPrefix);

    private string? Run(Play play)
    {
        var answer = "";
        try
        {
            Before?.Invoke(play);
            answer = DebugMenu.Commands.Run(Line.Replace("#", $"{Id}"));
            if (Line.StartsWith("Spawn") && long.TryParse(answer, out var id))
                Id = id;
            play.Until(() => HasWorked(play, answer), "its effect", 20).Step(0.1);
            return null;
        }
        catch (Exception error)
        {
            return $"{Line} => {answer}: {error.Message}";
        }
    }
}

internal static class TrialPlay
{
    public static Play Cleared(this Play play)
    {
        if (PopupManager.Instance.IsAnyPopupOpened)
            play.Step(1);
        // A chest that is closed during its opening animation still opens the popup with its cards.
        return play.Until(() =>
        {
            GuiCommands.ClosePopup();
            return !PopupManager.Instance.IsAnyPopupOpened;
        }, "the popups to close").Step(0.3);
    }
}
