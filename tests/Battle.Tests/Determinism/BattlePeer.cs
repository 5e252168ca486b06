using System.Linq;
using System.Text;
using System.Text.Json.Serialization;

namespace Gloamcraft.Battle.Tests;

/// <summary>The role of a program that computes a battle.</summary>
internal enum PeerRole
{
    /// <summary>The left player's client, which shows the battle and casts cards.</summary>
    LeftPlayer,
    RightPlayer,

    /// <summary>A client that shows a recording.</summary>
    Spectator,

    /// <summary>A server that simulates the battle without showing it.</summary>
    Validator,
}

/// <summary>The result of a simulated battle: its winner, and the hash of its state after each tick.</summary>
internal sealed class BattleCourse
{
    public CreepOwner Winner { get; set; }
    public List<int> Hashes { get; init; } = new();

    /// <summary>The whole state after the requested tick.</summary>
    public string? Dump { get; set; }

    public List<string> Errors { get; init; } = new();

    [JsonIgnore] public WeakReference? Battle;
}

/// <summary>One of the programs that compute the same battle.</summary>
internal sealed class BattlePeer : IBattleHost
{
    public readonly BattleCourse Course = new();
    private readonly PeerRole role;
    private readonly int dumpedTick;
    private readonly HashCodeStreamWriterZl hashes = new();
    private readonly SimulatedView? screen;

    public BattlePeer(BattleInitializationData data, PeerRole role, IPlayerActionScheduler? actions = null, int dumpedTick = 0)
    {
        this.role = role;
        this.dumpedTick = dumpedTick;
        screen = role == PeerRole.Validator ? null : new SimulatedView();
        Simulator = new BattleSimulator(
            data, null, actions, screen, screen == null ? null : new BattleServices { Host = this });
        data.Settings.MapSettings!.InstantiateAll(Simulator);
        Course.Battle = new WeakReference(Simulator);
    }

    public BattleSimulator Simulator { get; }

    BattleSimulator? IBattleHost.Simulator => Simulator;

    bool IBattleHost.IsSpectating => role == PeerRole.Spectator;

    float IBattleHost.Interpolation => 0.7f;

    public void Run(Tick tick)
    {
        using var log = new LogCapture();
        screen?.BeforeTick(Simulator);
        Simulator.Tick(tick);
        if (role == PeerRole.Spectator)
            tick.ApplyInteractions(Simulator);
        screen?.AfterTick(Simulator, Player, Player?.CardsInHand.Cards ?? []);
        Course.Errors.AddRange(
            log.Errors.Select(error => $"tick {Simulator.NumberOfTicksDone}: {error.Text}\n{error.Exception}"));
        Course.Winner = Simulator.Controller.Winner;
        hashes.Reset();
        hashes.Write(Simulator.Controller);
        Course.Hashes.Add(hashes.CurrentHash);
        if (Simulator.NumberOfTicksDone == dumpedTick)
            Course.Dump = Dump();
    }

    private WizardPlayer? Player => role switch
    {
        PeerRole.LeftPlayer => Simulator.LeftPlayer,
        PeerRole.RightPlayer => Simulator.RightPlayer,
        _ => null,
    };

    private string Dump()
    {
        var text = new StringBuilder();
        using var writer = new JsonSerializationStreamWriterZl(text);
        writer.Write(Simulator.Controller);
        return text.ToString();
    }
}
