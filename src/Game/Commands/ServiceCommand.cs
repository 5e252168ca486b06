using System.Net;
using System.Net.Sockets;
using System.Runtime.InteropServices;
using System.Threading;

namespace Gloamcraft.Game;

/// <summary>A command that listens on a network address until it is stopped.</summary>
internal abstract class ServiceCommand : Command
{
    /// <summary>The loopback address, unless --address is given.</summary>
    protected static IPAddress ListeningAddress(Arguments arguments)
    {
        var given = arguments.Option("address") ?? "127.0.0.1";
        return IPAddress.TryParse(given, out var address) && address.AddressFamily == AddressFamily.InterNetwork
            ? address
            : throw new UsageException($"--address needs an IPv4 address, not '{given}'.");
    }

    /// <summary>Waits until the command is stopped, and returns the exit code.</summary>
    protected static int WaitForTheEnd()
    {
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
