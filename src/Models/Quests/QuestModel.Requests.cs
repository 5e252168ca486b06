using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

// The requests to the server.
public partial class QuestModel
{
    /// <param name="callback">
    /// Called with the rewards, or with null if the claim was refused. This happens before the list of quests changes.
    /// </param>
    public void ClaimQuest(QuestInfo quest, Action<List<Reward>?>? callback = null) =>
        Handlers.ClaimQuest.Ask(new ClaimQuestRequest { questId = quest.Id }, answer =>
        {
            if (answer is not { status: SimpleStatus.Success, rewards.Count: > 0 })
            {
                callback?.Invoke(null);
                Dispatch(QuestClaimFailed);
                return;
            }
            UserModel.Instance.AwaitReveal(answer.rewards);
            callback?.Invoke(answer.rewards);
            SetQuestState(answer.questState);
            Dispatch(QuestClaimed, new RewardsEventArgs(this, answer.rewards));
            TutorialsModel.Instance.MarkTutorialFinished(TutorialType.QuestClaim, false);
        });

    /// <summary>Does nothing while the server has not answered an earlier call, because it would refuse a second one.</summary>
    public void RerollQuest(QuestInfo quest, Action<bool>? callback = null)
    {
        if (isRerolling)
            return;
        isRerolling = true;
        Handlers.RerollQuest.Ask(new RerollQuestRequest { questId = quest.Id }, answer =>
        {
            isRerolling = false;
            var isDone = answer.status == SimpleStatus.Success;
            callback?.Invoke(isDone);
            if (isDone)
            {
                SetQuestState(answer.questState);
                return;
            }
            Toaster.ToastLocalized(ChangeExtensions.FailureKey);
            Dispatch(QuestRerollFailed);
        });
    }

    public void RegenQuests()
    {
        if (regenQuestsInProgress)
            return;
        regenQuestsInProgress = true;
        Handlers.RegenQuests.Ask(new SimpleRequest(), answer =>
        {
            regenQuestsInProgress = false;
            if (answer.status == SimpleStatus.Success)
                SetQuestState(answer.questState);
        });
    }

    public void NotifyQuestsSeen()
    {
        if (questsMarkedAsSeen)
            return;
        Handlers.QuestSeen.Ask(
            new SimpleRequest(), _ => TutorialsModel.Instance.MarkTutorialFinished(TutorialType.QuestIntroduction, true));
        ActiveQuests.ForEach(quest => quest.MarkAsSeen());
        questsMarkedAsSeen = true;
        Dispatch(QuestSeen);
    }
}
