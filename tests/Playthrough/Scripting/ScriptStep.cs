using System.ComponentModel;
using System.Linq;
using System.Reflection;
using System.Text.RegularExpressions;

namespace Gloamcraft.Playthrough;

/// <summary>A kind of step. Those without a method are handled by <see cref="Script"/> itself.</summary>
internal sealed partial record ScriptStep(string Usage, string Summary, MethodInfo? Method = null)
{
    public const string Veteran = "veteran";
    public const string Newcomer = "newcomer";
    public const string Restart = "restart";
    public const string Record = "record ";
    public const string Down = "down ";
    public const string WeakLine = "weak-line ";

    public static IReadOnlyList<ScriptStep> All { get; } =
    [
        new(Veteran, "first line only: an account after the tutorials, with every feature unlocked"),
        new(Newcomer, "first line only: an account that begins with the tutorials"),
        new(Restart, "ends the program and starts it again on the same data"),
        .. from method in typeof(Play).GetMethods()
           let step = method.GetCustomAttribute<StepAttribute>()
           where step != null
           select new ScriptStep(step.Usage, step.Summary, method),
    ];

    private string Name => Usage.Split(' ')[0];

    /// <summary>Converts the line to an action on the program. Throws if the line is invalid.</summary>
    public static Action<Play> Parse(string line)
    {
        var words = line.Split(' ', 2, StringSplitOptions.TrimEntries);
        var step = All.FirstOrDefault(step => step.Name == words[0] && step.Method != null)
            ?? throw new PlayException($"There is no step '{words[0]}'; --help lists all.");
        var arguments = step.ReadArguments(words.ElementAtOrDefault(1) ?? "");
        return play => step.Method!.Invoke(play, BindingFlags.DoNotWrapExceptions, null, arguments, null);
    }

    private object?[] ReadArguments(string rest)
    {
        var parameters = Method!.GetParameters();
        // A single argument is the rest of the line. If there are several, those with spaces need quotes.
        string[] given = parameters.Length == 1 && rest != "" ? [rest] : [.. Word().Matches(rest).Select(word => word.Value)];
        if (given.Length > parameters.Length || parameters.Skip(given.Length).Any(parameter => !parameter.IsOptional))
            throw new PlayException($"The usage of this step is '{Usage}'.");
        return [.. parameters.Select((parameter, i) =>
            i < given.Length ? Read(given[i], parameter.ParameterType) : parameter.DefaultValue)];
    }

    private object? Read(string word, Type type)
    {
        try
        {
            return TypeDescriptor.GetConverter(type).ConvertFromInvariantString(word is ['"', .. var inner, '"'] ? inner : word);
        }
        catch (Exception error) when (error is ArgumentException or FormatException)
        {
            throw new PlayException($"'{word}' is not valid in '{Usage}'.");
        }
    }

    [GeneratedRegex("""
        "[^"]*"|\S+
        """)]
    private static partial Regex Word();
}
