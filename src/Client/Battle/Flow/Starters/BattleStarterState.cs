namespace Gloamcraft.Client;

public enum BattleStarterState
{
    NotStarted = 0,
    SearchingForMatch = 1,
    MatchedAndWaitingForBattle = 2,

    /// <summary>From the loading of the battle until its scene is unloaded.</summary>
    BattleStarting = 3,
    Killed = 4,
}
