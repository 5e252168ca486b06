using System.Globalization;
using System.Linq;
using System.Reflection;
using System.Text.RegularExpressions;

namespace Gloamcraft.Framework;

/// <summary>
/// Runs command lines such as <c>Toast "Good day"</c>: the name of a command in any letter case, followed by its arguments. "$"
/// stands for the result of the last command. It may only be used on the main thread.
/// </summary>
public sealed partial class CommandHost(params IEnumerable<Type> classes)
{
    public const string LastResultWord = "$";
    public const string ErrorPrefix = "ERROR: ";

    private const BindingFlags Statics = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    private object? lastResult;

    /// <summary>All commands, sorted by name. Commands with the same name are in the order of their classes.</summary>
    public IReadOnlyList<Command> Commands { get; } =
    [
        .. classes.SelectMany(type => type.GetMethods(Statics))
            .Where(method => method.IsDefined(typeof(ExecutableCommandAttribute)))
            .Select(method => new Command(method, method.GetCustomAttribute<ExecutableCommandAttribute>()!))
            .OrderBy(command => command.Name, StringComparer.OrdinalIgnoreCase),
    ];

    /// <summary>Runs a line and returns the command's answer or an error message of one line.</summary>
    public string Run(string line)
    {
        try
        {
            if (Resolve(line) is not { } command)
                return "";
            var result =
                command.Run(Split(line).Skip(1).Select(word => word == LastResultWord ? lastResult : word.Trim('"')));
            if (result is not (null or ""))
                lastResult = result;
            return TextOf(result);
        }
        catch (CommandException refusal)
        {
            return ErrorPrefix + refusal.Message;
        }
        catch (Exception error)
        {
            EngineLog.Warning($"A command has failed: {error}");
            return $"{ErrorPrefix}{error.GetType().Name}: {error.Message.ReplaceLineEndings(" ")}";
        }
    }

    /// <summary>Returns the command that the line calls, or null for a blank line.</summary>
    public Command? Resolve(string line)
    {
        if (Split(line) is not [var name, .. var arguments])
            return null;
        if (Commands.Where(command => command.IsCalled(name)).ToList() is not [_, ..] named)
            throw new CommandException($"There is no command '{name}'.");
        return named.Find(command => command.ArgumentCount == arguments.Length)
            ?? throw new CommandException($"It goes: {string.Join(", or: ", named.Select(command => command.Usage).Distinct())}");
    }

    /// <summary>
    /// Returns completions for the last word. Those that begin with the typed text come before those that only contain it.
    /// </summary>
    public List<CommandSuggestion> Suggest(string line)
    {
        var words = Split(line);
        var begun = words.Length == 0 || char.IsWhiteSpace(line[^1]) ? "" : words[^1];
        var head = line[..^begun.Length];
        var offers = Split(head) is [var name, .. var given]
            ? Commands.Where(command => command.IsCalled(name)).SelectMany(command => Continuations(command, head, given.Length))
            : Commands.Select(command =>
                new CommandSuggestion(command.Usage, command.Name + (command.ArgumentCount > 0 ? " " : "")));
        begun = begun.Trim('"');
        return
        [
            .. offers.Where(offer =>
                offer.Line.AsSpan(head.Length).Contains(begun, StringComparison.OrdinalIgnoreCase)).Distinct()
                .OrderBy(offer => !offer.Label.StartsWith(begun, StringComparison.OrdinalIgnoreCase)),
        ];
    }

    internal static string TextOf(object? value) => value is Array array
        ? string.Join(", ", array.Cast<object>().Select(TextOf))
        : Convert.ToString(value, CultureInfo.InvariantCulture) ?? "";

    /// <summary>Returns the values for an argument. If there are none, the only suggestion shows the command's usage.</summary>
    private static IEnumerable<CommandSuggestion> Continuations(Command command, string head, int argument) => command
        .SuggestionsFor(argument)
        .Select(value => new CommandSuggestion(value, value.Contains(' ') ? $"{head}\"{value}\" " : $"{head}{value} "))
        .DefaultIfEmpty(new CommandSuggestion(command.Usage, head));

    private static string[] Split(string line) => [.. Word().Matches(line).Select(match => match.Value)];

    [GeneratedRegex("\"[^\"]*\"?|\\S+")]
    private static partial Regex Word();
}

/// <param name="Line">The command line after the suggestion was accepted.</param>
public sealed record CommandSuggestion(string Label, string Line);
