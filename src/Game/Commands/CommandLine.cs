using System.IO;
using System.Linq;
using Gloamcraft.Client;
using Gloamcraft.Platform;

namespace Gloamcraft.Game;

/// <summary>Finds and runs the requested command. Exceptions are printed as one line and converted into an exit code.</summary>
internal static class CommandLine
{
    private const int Done = 0, Failed = 1, CalledWrongly = 2;

    /// <summary>In the order of the overview. The first command starts the game.</summary>
    private static readonly Command[] Commands =
    [
        new PlayCommand(), new CheckCommand(), new PackCommand(), new ShotCommand(), new SoundsCommand(), new PortraitsCommand(),
        new ServerCommand(), new BattleCommand(), new ValidatorCommand(),
    ];

    public static bool Knows(string command) => Find(command) != null;

    public static int Run(string[] words)
    {
        var named = words.Length > 0 && !words[0].StartsWith('-');
        var command = named ? Find(words[0]) : Commands[0];
        if (command == null)
            return PrintError($"There is no command '{words[0]}'. --help lists them.", CalledWrongly);
        if (words is ["--version"])
        {
            Console.WriteLine($"Gloamcraft {ClientProgram.Version}");
            return Done;
        }
        if (words.Contains("--help") || words.Contains("-h"))
        {
            Console.WriteLine(named ? Help(command) : Overview());
            return Done;
        }
        try
        {
            return command.Run(new Arguments(words.Skip(named ? 1 : 0)));
        }
        catch (UsageException error)
        {
            return PrintError(error.Message, CalledWrongly);
        }
        catch (Exception error)
        {
            // If battles on several cores fail, only the first error is shown.
            var first = error is AggregateException several ? several.InnerExceptions[0] : error;
            return PrintError(first.Message.ReplaceLineEndings(" "), Failed);
        }
    }

    private static Command? Find(string name) => Array.Find(Commands, known => known.Name == name);

    private static int PrintError(string message, int code)
    {
        EngineLog.WriteToConsole("game: " + message);
        // Gloamcraft.exe has no console under Windows.
        if (Console.OpenStandardError() == Stream.Null)
            MessageWindow.Show("Gloamcraft cannot start", message);
        return code;
    }

    private static string Overview()
    {
        var lines = Commands.Skip(1).Select(command => $"  {command.Name,-10} {command.Summary}");
        return $"""
            {Help(Commands[0])}

            Commands ("game COMMAND --help" lists their options):
            {string.Join('\n', lines)}
            """;
    }

    private static string Help(Command command)
    {
        var call = string.Join(' ', new[] { "game", command.Name, command.Usage }.Where(part => part.Length > 0));
        return $"Usage: {call}\n{command.Summary}" + (command.Details.Length > 0 ? "\n\n" + command.Details : "");
    }
}
