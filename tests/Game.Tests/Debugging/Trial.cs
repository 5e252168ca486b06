using System.Linq;
using System.Text.RegularExpressions;
using Gloamcraft.Client;
using Gloamcraft.Platform;

namespace Gloamcraft.Game.Tests;

/// <summary>
/// A line for the console, and what shows that it has worked. "#" in a line is the last id that a command answered.
/// </summary>
internal sealed record Trial(string Line, Func<Play, string, bool> HasWorked)
{
    public static long Id { get; private set; }

    /// <summary>Brings the program to where the line belongs.</summary>
    public Action<Play>? Before { get; init; }

    public static Trial Says(string line, string pattern) => new(line, (_, answer) => Regex.IsMatch(answer, pattern));

    /// <summary>For what has no effect of its own: it is taken without a complaint.</summary>
    public static Trial Quiet(string line) => Says(line, "^$");

    public static Trial Makes(string line, Func<bool> isSo) => new(line, (_, answer) => IsTaken(answer) && isSo());

    public static Trial Shows(string line, string what) => new(line, (play, answer) => IsTaken(answer) && play.Sees(what));

    public static Trial Opens<T>(string line) where T : class =>
        Makes(line, Exists<T>) with { Before = play => play.Cleared().Until(() => !Exists<T>(), "the earlier one to go") };

    public static Trial Logs(string line, string words) =>
        new(line, (play, _) => play.Log.Any(entry => entry.Contains(words))) { Before = play => play.Expect(words) };

    public static Trial Changes<T>(string line, Func<T> measure)
    {
        T? before = default;
        return Makes(line, () => !Equals(measure(), before)) with { Before = _ => before = measure() };
    }

    public static Trial Adds(string line, long amount, Func<long> measure)
    {
        long before = 0;
        return Makes(line, () => measure() == before + amount) with { Before = _ => before = measure() };
    }

    public static bool Exists<T>() where T : class => SceneObject.FindComponent<T>() != null;

    public Trial After(Action<Play> step) => this with { Before = step + Before };

    /// <summary>Goes on after a failure, so that one start of the program tells of all.</summary>
    public static void RunAll(Play play, IEnumerable<Trial> trials)
    {
        string[] failures = [.. trials.Select(trial => trial.Run(play)).OfType<string>()];
        Assert.True(failures.Length == 0, string.Join('\n', failures));
    }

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
        GuiCommands.ClosePopup();
        return play.Until(() => !PopupManager.Instance.IsAnyPopupOpened, "the popups to close").Step(0.3);
    }
}
