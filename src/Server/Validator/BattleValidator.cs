using System.Diagnostics;
using System.IO;
using System.Linq;
using System.Net;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>
/// Determines over HTTP who has won a recorded battle. The request's body is a <see cref="SimulateBattleOutcomeRequest"/>, and
/// the answer's a <see cref="SimulateBattleOutcomeResponse"/>. The answer is empty if the request was invalid.
/// </summary>
public sealed class BattleValidator : IDisposable
{
    public const int DefaultPort = 8099;

    private const string Path = "/validator/getOutcome/";

    private readonly Serializer serializer = new();
    private readonly SettingsProvider mechanics;
    private readonly Action<string> log;
    private readonly HttpRequestHandler endpoint;

    /// <summary>Starts to listen. Throws an <see cref="HttpListenerException"/> if the port is not available.</summary>
    public BattleValidator(SettingsProvider mechanics, IPAddress address, int port, Action<string> log)
        : this(mechanics, address, port, log, Limits.WebRequestTimeout)
    {
    }

    /// <param name="requestTimeout">How long a client has to send its request.</param>
    internal BattleValidator(
        SettingsProvider mechanics, IPAddress address, int port, Action<string> log, TimeSpan requestTimeout)
    {
        this.mechanics = mechanics;
        this.log = new RateLimitedLog(log).Write;
        Url = $"http://{address}:{port}{Path}";
        string[] hosts = address.Equals(IPAddress.Any) ? ["+"]
            : address.Equals(IPAddress.Loopback) ? [address.ToString(), "localhost"]
            : [address.ToString()];
        endpoint = new HttpRequestHandler(hosts.Select(host => $"http://{host}:{port}{Path}"), Answer, this.log, requestTimeout);
    }

    public string Url { get; }

    public void Dispose() => endpoint.Dispose();

    private byte[] Answer(byte[] body) =>
        serializer.Serialize(Simulate(serializer.Deserialize<SimulateBattleOutcomeRequest>(body)));

    private SimulateBattleOutcomeResponse Simulate(SimulateBattleOutcomeRequest request)
    {
        if (request.battleInfo is not { id: { } id, leftPlayer.wizard: not null, rightPlayer.wizard: not null } battle)
            throw new InvalidDataException("It describes no battle with two sides.");
        log($"Simulating battle(id={id}) with {request.ticks.Count} ticks...");
        var begun = Stopwatch.GetTimestamp();
        // Like on a player's device, the battle stops at the first missing tick.
        var ticks = request.ticks.TakeWhile(static (tick, index) => tick.time == (long)index * Tick.LockStepTickSize).ToList();
        var verdict = Referee.Judge(battle, ticks, mechanics, playOn: false);
        log($"battle(id={id}) simulated in {Stopwatch.GetElapsedTime(begun).TotalMilliseconds:0.0} milliseconds.");
        return new() { winner = verdict.Winner, status = SimpleStatus.Success, wasOvertime = verdict.WasOvertime };
    }
}
