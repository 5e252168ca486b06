using System.Net;
using System.Threading;

namespace Gloamcraft.Server;

/// <summary>What all clients that connect to one port from the same address may use together.</summary>
internal sealed class AddressQuota(ServerOptions options, IPAddress address)
{
    private int delays, refusals;

    /// <summary>For IPv6 the network's prefix, since one client has all of its addresses.</summary>
    public IPAddress Address => address;

    /// <summary>The number of open connections.</summary>
    public int Connections { get; set; }

    /// <summary>The open connections without a login, the oldest first. Guarded by the <see cref="ConnectionLimiter"/>.</summary>
    public LinkedList<ClientConnection> Anonymous { get; } = [];

    /// <summary>Clients without a login have a separate share, so that they do not slow down the players.</summary>
    public AddressShare PlayersShare { get; } = new(options);
    public AddressShare AnonymousShare { get; } = new(options);

    /// <summary>
    /// Checking a password is slow on purpose. Somebody who guesses passwords therefore delays only others who log in with one.
    /// </summary>
    public AddressShare SlowLoginsShare { get; } = new(options);

    public TokenBucket Registrations { get; } =
        new(Limits.Registrations(options.PlayersOfAddress) * options.RateLimitFactor, options.BattleTime);

    /// <summary>Whether nothing is in use, so that the quota can be removed.</summary>
    public bool IsWhole => Connections == 0 && PlayersShare.IsWhole && AnonymousShare.IsWhole && SlowLoginsShare.IsWhole
        && Registrations.IsWhole;

    public bool IsFirstDelay() => Interlocked.Increment(ref delays) == 1;
    public bool IsFirstRefusal() => Interlocked.Increment(ref refusals) == 1;
}
