namespace Gloamcraft.Battle;

/// <summary>
/// The battle in which this thread computes. Positions find their lane here. A simulator enters while it works and
/// puts the previous one back, so that battles run side by side, on one thread and on several.
/// </summary>
public static class CurrentBattle
{
    [ThreadStatic] private static BattleSimulator? entered;

    /// <summary>The battle that the game shows: it answers whenever no simulator is at work.</summary>
    public static BattleSimulator? Shown { get; set; }

    public static BattleSimulator? Simulator => entered ?? Shown;

    /// <summary>Makes a battle the current one until the scope is disposed.</summary>
    public static Scope Enter(BattleSimulator simulator)
    {
        var scope = new Scope(entered);
        entered = simulator;
        return scope;
    }

    internal static Lane? LaneAt(NFloat y) => Controller.GetLane(y);

    internal static Lane? MiddleLane => Controller.MiddleLane;

    /// <summary>Positions need it for their lanes, bots for the whole field.</summary>
    public static BattleLogicController Controller =>
        Simulator?.Controller ?? throw new InvalidOperationException("There is no running battle.");

    public readonly ref struct Scope
    {
        private readonly BattleSimulator? previous;

        internal Scope(BattleSimulator? previous) => this.previous = previous;

        public void Dispose() => entered = previous;
    }
}
