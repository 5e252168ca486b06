using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Server;

namespace Gloamcraft.Game.Tests;

/// <summary>Actions for the quests. Battles and upgrades of the other areas advance them too.</summary>
internal sealed class QuestDrift : DriftArea
{
    private static QuestModel Model => QuestModel.Instance;

    /// <summary>Reports events that the referee would count in a battle.</summary>
    [DriftAction(2)]
    public bool AdvanceQuest()
    {
        if (OneOf(Model.ActiveQuests.Where(quest => !quest.IsCompleted)) is not { } quest)
            return false;
        var gain = new QuestEvent(UserEventType.BattleProgress, 1 + Random.Next(2 * quest.Goal))
            .AddParameter(ParameterKey.QuestId, quest.Id);
        gain.UpdateQuest(false);
        return Run.AtServer(player =>
        {
            Quests.Tell(player, gain);
            return true;
        });
    }

    [DriftAction]
    public bool WatchReplay()
    {
        new QuestEvent(UserEventType.WatchedReplay).UpdateQuest(true);
        return true;
    }

    [DriftAction]
    public bool LookAtQuests()
    {
        Model.NotifyQuestsSeen();
        return true;
    }

    [DriftAction(2)]
    public bool ClaimQuest()
    {
        if (Model.ActiveQuests.Find(quest => quest.IsCompleted) is not { } quest)
            return false;
        Run.Collect(Model, QuestModel.QuestClaimed, () => Model.ClaimQuest(quest));
        return true;
    }

    [DriftAction(2)]
    public bool RerollQuest()
    {
        if (!Model.CanReroll)
            return false;
        Model.RerollQuest(Model.ActiveQuests.Find(quest => !quest.IsCompleted)!, Assert.True);
        return true;
    }
}
