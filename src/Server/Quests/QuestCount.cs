using Gloamcraft.Battle;

namespace Gloamcraft.Server;

/// <summary>
/// Counts both sides' quest events while the referee simulates a battle. Like on clients, counting stops at the battle's end.
/// </summary>
internal sealed class QuestCount : IBattleEvents, BattleStateListener
{
    private readonly Dictionary<CreepOwner, BattleQuestTracker> trackers = [];

    /// <summary>The quest events of each side. It is empty until the battle has ended.</summary>
    public Dictionary<CreepOwner, List<QuestEvent>> Progress { get; } = [];

    public IBattleQuestTracker CreateQuestTracker(WizardPlayer player) => trackers[player.Owner] = new BattleQuestTracker(player);

    public void BattleInitialized()
    {
    }

    public void BattleStarted()
    {
    }

    public void BattleEnded(CreepOwner winner)
    {
        foreach (var (side, tracker) in trackers)
            Progress[side] = tracker.BattleEnded();
    }
}
