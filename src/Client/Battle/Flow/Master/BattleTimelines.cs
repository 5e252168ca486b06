using Gloamcraft.Battle;

namespace Gloamcraft.Client;

public static class BattleTimelines
{
    /// <summary>
    /// Creates the clock for a battle. Depending on the type of battle, its ticks come from this program, a recording or the
    /// server.
    /// </summary>
    public static Timeline BuildTimeline(this BattleInitializationData battleData) => battleData.GameType switch
    {
        BattleType.SinglePlayer => new OfflineTimeline(new OfflineTickProvider(battleData)),
        BattleType.SpectateBattle => new ReplayTimeline(new ReplayTickProvider(battleData)),
        _ => new Timeline(new OnlineTickProvider(battleData)),
    };
}
