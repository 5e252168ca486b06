namespace Gloamcraft.Battle;

/// <summary>
/// The battle that this thread is computing. Positions use it to find their lane. A simulator sets it while it works and
/// restores the previous value afterwards, so several battles can run side by side, on one thread or on several.
/// </summary>
public static class CurrentBattle
{
    [ThreadStatic] private static BattleSimulator? entered;

    /// <summary>The battle shown on screen. It is the current battle whenever no simulator is working.</summary>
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

    /// <summary>Positions need it to find their lane, and bots to read the whole field.</summary>
    public static BattleLogicController Controller =>
        Simulator?.Controller ?? throw new InvalidOperationException("There is no running battle.");

    public readonly ref struct Scope
    {
        private readonly BattleSimulator? previous;

        internal Scope(BattleSimulator? previous) => this.previous = previous;

        public void Dispose() => entered = previous;
    }
}
