using System.Net;
using Gloamcraft.Server;

namespace Gloamcraft.Game;

/// <summary>Runs a service that replays recorded battles and reports their winners.</summary>
internal sealed class ValidatorCommand : ServiceCommand
{
    public override string Name => "validator";
    public override string Usage => "[--port N] [--address IP]";
    public override string Summary => "Runs an HTTP service that replays recorded battles and returns the winner.";

    public override string Details => """
          --port N       TCP port (8099)
          --address IP   IPv4 address to listen on (127.0.0.1, which only this machine can reach). Use 0.0.0.0 for all.

        Send a SimulateBattleOutcomeRequest by POST to /validator/getOutcome/.
        """;

    public override int Run(Arguments arguments)
    {
        var port = arguments.Number("port", BattleValidator.DefaultPort, 1, 65535);
        var address = ListeningAddress(arguments);
        arguments.End();
        Console.WriteLine("Game mechanics loading...");
        var mechanics = LocalServer.Options().Mechanics;
        if (mechanics?.OnlineBattleSettings == null)
            throw new InvalidOperationException("The content has no OnlineBattleSettings.");
        Console.WriteLine("Game mechanics loaded!\nStarting web service...");
        try
        {
            using var validator = new BattleValidator(mechanics, address, port, Console.WriteLine);
            Console.WriteLine($"Web service started! It listens at {validator.Url}. Press Ctrl+C to stop it.");
            return WaitForTheEnd();
        }
        catch (HttpListenerException error)
        {
            throw new InvalidOperationException($"The port {port} cannot be used: {error.Message}.", error);
        }
    }
}
