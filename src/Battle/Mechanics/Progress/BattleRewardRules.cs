namespace Gloamcraft.Battle;

/// <summary>When a victory brings rewards. Client and server both compute them.</summary>
public static class BattleRewardRules
{
    /// <summary>
    /// The shortest battle that pays its winner. Otherwise two accounts of one person could hand each other victories by
    /// surrendering at once.
    /// </summary>
    private const long LeastMilliseconds = 20_000;

    /// <param name="milliseconds">How long the battle has lasted, in its own time.</param>
    public static bool PaysWinner(BattleType type, long milliseconds) =>
        type is not (BattleType.Multiplayer or BattleType.LiveEventBattle) || milliseconds >= LeastMilliseconds;
}
