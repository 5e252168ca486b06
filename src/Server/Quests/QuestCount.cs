using Gloamcraft.Battle;

namespace Gloamcraft.Server;

/// <summary>Counts the quests of both sides for the referee, up to the same moment as the clients do.</summary>
internal sealed class QuestCount : IBattleEvents, BattleStateListener
{
    private readonly Dictionary<CreepOwner, BattleQuestTracker> trackers = [];

    /// <summary>Empty until the battle has ended.</summary>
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
