using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

public static class QuestCommands
{
    private const string Prefix = "Quests";
    private const string NoQuests = "No active quests";

    private static QuestModel Model => QuestModel.Instance;

    [ExecutableCommand(Prefix)]
    public static string ListActive() =>
        Model.ActiveQuests.Count == 0 ? NoQuests : string.Concat(Model.ActiveQuests.Select(quest => $"{quest}\n"));

    [ExecutableCommand(Prefix)]
    public static string PlayNewAnimation()
    {
        if (SceneObject.FindComponents<QuestProgressRenderer>().Find(cell => cell.QuestInfo != null) is not { } renderer)
            return "No QuestRenderer found";
        // The animation does not advance below the console.
        GuiCommands.ClosePopup();
        renderer.Explode();
        renderer.ShowNewQuest();
        return "OK";
    }

    [ExecutableCommand(Prefix)]
    public static string ClaimCompleted()
    {
        if (Model.ActiveQuests.Find(quest => quest.IsCompleted) is not { } completed)
            return Model.ActiveQuests.Count == 0 ? NoQuests : "No quests ready to be claimed";
        Model.ClaimQuest(completed);
        return $"Claimed quest: {completed}";
    }

    [ExecutableCommand(Prefix)]
    public static void ReduceRerollTimer(int toSeconds) =>
        Cheats.Grant(new() { reduceQuestRerollTimer = Cheats.TimerCut(toSeconds) }, TakeState);

    [ExecutableCommand(Prefix)]
    public static void ReduceRegenTimer(int toSeconds) =>
        Cheats.Grant(new() { reduceQuestRegenTimer = Cheats.TimerCut(toSeconds) }, TakeState);

    [ExecutableCommand(Prefix)]
    public static void Give(int questId) => Cheats.Grant(new() { questId = questId }, answer =>
    {
        TakeState(answer);
        if (answer.questState == null)
            EngineLog.Error("No quest state in response");
        else
            EngineLog.Info(ListActive());
    });

    [ExecutableCommand(Prefix)]
    public static void Regen() => Model.RegenQuests();

    [ExecutableCommand(Prefix)]
    public static string Complete(int questSlot) =>
        Model.GetQuestOnSlot(questSlot) is { } quest ? AddProgress(questSlot, quest.Goal - quest.Progress)
            : $"No quest found on slot {questSlot}";

    [ExecutableCommand(Prefix)]
    public static void CompleteAll() => Model.ActiveQuests.ForEach(quest => Complete(quest.Slot));

    /// <summary>Reports an event that matches the conditions of the quest. The server then pushes the new progress.</summary>
    [ExecutableCommand(Prefix)]
    public static string AddProgress(int questSlot, int progress)
    {
        if (progress < 1)
            return "Progress must be greater then 0";
        if (Model.GetQuestOnSlot(questSlot) is not { } quest)
            return $"No quest at slot {questSlot}";
        if (quest.Settings.EventHandlers.Find(handler =>
            handler.Strategy == EventApplicationStrategy.IncrementProgress) is not { } counting)
        {
            return $"No increment handler for quest:{questSlot}";
        }
        var report = new QuestProgress
        {
            eventType = counting.Type.ToString(),
            progressIncrease = Math.Min(progress, quest.Goal - quest.Progress)
        };
        report.parameters.AddRange(counting.Conditions.Select(condition => condition.Parameter.ToProto()));
        Cheats.Grant(new() { clientEvent = report });
        return "OK";
    }

    [ExecutableCommand]
    public static void ShowQuestProgressHint()
    {
        if (Model.ActiveQuests is not [var quest, ..] || ApplicationNavigationController.Instance?.QuestButton is not { } button)
            return;
        var progress = new QuestModel.BattleQuestProgress(quest.Id, quest.Progress, quest.Progress + 5);
        QuestProgressHint.Show(
            [progress, progress], NComponentPositioningHelper.ToRootSpace(button, NComponentPosition.CenterRight));
    }

    private static void TakeState(GiveMeOrbsResponse answer)
    {
        if (answer.questState != null)
            Model.SetQuestState(answer.questState);
    }
}
