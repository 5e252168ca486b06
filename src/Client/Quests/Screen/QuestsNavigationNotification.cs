namespace Gloamcraft.Client;

/// <summary>The badge of the quest button: green for quests that can be claimed, otherwise red for new ones.</summary>
public sealed class QuestsNavigationNotification : GameNotificationWrapper
{
    private static QuestModel Quests => QuestModel.Instance;

    public override NotificationData Data() =>
        !TutorialsModel.Instance.AreAllTutorialBattlesFinished ? NotificationData.Empty
        : Quests.NumOfClaimableQuests > 0 ? NotificationData.GetGreen(Quests.NumOfClaimableQuests)
        : NotificationData.GetRed(Quests.NumOfUnseenQuests);

    protected override void Subscribe()
    {
        Quests.Subscribe(QuestModel.ModelUpdated, Signal);
        Quests.Subscribe(QuestModel.QuestSeen, Signal);
    }
}
