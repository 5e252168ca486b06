using System.Net;
using Gloamcraft.Server;

namespace Gloamcraft.Game;

/// <summary>Runs a service that replays recorded battles and reports their winners.</summary>
internal sealed class ValidatorCommand : ServiceCommand
{
    public override string Name => "validator";
    public override string Usage => "[--port N] [--address IP]";
    public override string Summary => "Plays recorded battles without a window, and says over HTTP who has won.";

    public override string Details => """
          --port N       where it listens (8099)
          --address IP   127.0.0.1; 0.0.0.0 for other machines as well
        Post a SimulateBattleOutcomeRequest to /validator/getOutcome/.
        """;

    public override int Run(Arguments arguments)
    {
        var port = arguments.Number("port", BattleValidator.DefaultPort, 1, 65535);
        var address = ListeningAddress(arguments);
        arguments.End();
        Console.WriteLine("Game mechanics loading...");
        var mechanics = LocalServer.Options().Mechanics;
        if (mechanics?.OnlineBattleSettings == null)
            throw new InvalidOperationException("The content has no rules of battle.");
        Console.WriteLine("Game mechanics loaded!\nStarting web service...");
        try
        {
            using var validator = new BattleValidator(mechanics, address, port, Console.WriteLine);
            Console.WriteLine($"Web service started! It listens at {validator.Url}. Ctrl+C ends it.");
            return WaitForTheEnd();
        }
        catch (HttpListenerException error)
        {
            throw new InvalidOperationException($"The port {port} is not free: {error.Message}.", error);
        }
    }
}
