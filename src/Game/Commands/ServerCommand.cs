using System.Net;
using System.Runtime.InteropServices;
using System.Threading;

namespace Gloamcraft.Game;

/// <summary>Runs the stand-in server alone, so that several games can meet at it.</summary>
internal sealed class ServerCommand : Command
{
    private const int DefaultPort = 4700;

    public override string Name => "server";
    public override string Usage => "[--port N] [--address IP] [--public HOST] [--data FILE] [--content FOLDER]";
    public override string Summary => "Runs the stand-in server alone.";

    public override string Details => """
          --port N           the port that games are given (4700); the next ones are used too
          --address IP       where it listens (127.0.0.1; 0.0.0.0 for other machines as well)
          --public HOST      the name or address under which games find it
          --data FILE        where it keeps the players (they are forgotten without one)
          --content FOLDER   packed content for games to download

        A game joins it with --server HOST:PORT.
        """;

    public override int Run(Arguments arguments)
    {
        var port = arguments.Number("port", DefaultPort, 1, 65500);
        var listen = arguments.Option("address") ?? "127.0.0.1";
        var host = arguments.Option("public");
        var data = arguments.Option("data") ?? "";
        var content = arguments.Option("content") ?? "";
        arguments.End();
        if (!IPAddress.TryParse(listen, out var address))
            throw new UsageException($"--address needs an IP address, not '{listen}'.");
        using var server = LocalServer.Start(address, port, data, host, content);
        Console.WriteLine($"Games join with --server {new Uri(server.SettingsUrl).Authority}. Ctrl+C ends it.");
        using var end = new ManualResetEventSlim();
        using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
        using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);
        end.Wait();
        return 0;

        void End(PosixSignalContext signal)
        {
            signal.Cancel = true;
            end.Set();
        }
    }
}
