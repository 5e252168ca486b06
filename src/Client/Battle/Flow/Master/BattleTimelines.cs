using Gloamcraft.Battle;

namespace Gloamcraft.Client;

public static class BattleTimelines
{
    /// <summary>
    /// The clock of a battle, fed by whoever makes the ticks of its kind: this program, a recording or the server.
    /// </summary>
    public static Timeline BuildTimeline(this BattleInitializationData battleData) => battleData.GameType switch
    {
        BattleType.SinglePlayer => new OfflineTimeline(new OfflineTickProvider(battleData)),
        BattleType.SpectateBattle => new ReplayTimeline(new ReplayTickProvider(battleData)),
        _ => new Timeline(new OnlineTickProvider(battleData)),
    };
}
