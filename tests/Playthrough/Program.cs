using System.IO;
using Gloamcraft.Game;

namespace Gloamcraft.Playthrough;

internal static class Program
{
    private const string Usage = "SCRIPT [--data FOLDER] [--screen WxH] [--server HOST:PORT] [--cheats] [--package FOLDER]";

    private static int Main(string[] args)
    {
        if (args is [FreshProgram.Command, var order])
            return FreshProgram.Serve(order);
        if (args is [] or ["--help"])
        {
            Console.WriteLine(
                $"Playthrough {Usage}\nPlays the whole program by a script; '-' reads it from the standard input. The steps:");
            foreach (var step in ScriptStep.All)
                Console.WriteLine($"  {step.Usage,-27} {step.Summary}");
            return args is [] ? 2 : 0;
        }
        try
        {
            Run(new Arguments(args));
            return 0;
        }
        catch (Exception error) when (error is UsageException or PlayException)
        {
            Console.Error.WriteLine(error.Message);
            return error is UsageException ? 2 : 1;
        }
    }

    private static void Run(Arguments arguments)
    {
        var (width, height) = arguments.Size("screen", Screen.DefaultWidth, Screen.DefaultHeight);
        var options = new PlayOptions
        {
            Width = width,
            Height = height,
            DataFolder = arguments.Option("data") ?? "",
            Server = arguments.Option("server"),
            Package = arguments.Option("package"),
            Cheats = arguments.Flag("cheats"),
        };
        var file = arguments.Word("script");
        arguments.End();
        if (file != "-" && !File.Exists(file))
            throw new UsageException($"There is no script '{file}'.");
        Script.Run(file == "-" ? Console.In.ReadToEnd() : File.ReadAllText(file), options);
    }
}
