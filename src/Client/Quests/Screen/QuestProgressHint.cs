namespace Gloamcraft.Client;

/// <summary>A hint next to the quest button about the progress in the last battle, or with a message from a tutorial.</summary>
public sealed class QuestProgressHint : HintRendererWithCustomAnchorPoint
{
    public const string TemplatePath = "UIPrefabs/Quests/QuestProgressHint";

    private static readonly Color32 GainColor = new(224, 191, 146, 255);

    /// <param name="anchor">In the coordinates of the GUI root.</param>
    public static QuestProgressHint Show(string message, Vector2 anchor)
    {
        AudioSystem.PostEvent("UI_QUEST_NOTIFICATION_APPEAR");
        var hint = Show<QuestProgressHint>(TemplatePath, null, message, anchor);
        hint.CloseStrategy = HintController.CloseStrategy.AnyClickOrDrag;
        return hint;
    }

    public static QuestProgressHint? Show(List<QuestModel.BattleQuestProgress> progress, Vector2 anchor) =>
        progress.Count == 0 ? null : Show(string.Join('\n', progress.ConvertAll(GetUpdateMessage)), anchor);

    protected override void FireSoundOnClose() => AudioSystem.PostEvent("UI_QUEST_NOTIFICATION_DISAPPEAR");

    private static string GetUpdateMessage(QuestModel.BattleQuestProgress gain) =>
        QuestModel.Instance.GetActiveQuest(gain.QuestId) is { } quest
            ? $"{GuiUtil.ColorLabelText(GainColor, "+" + gain.DiffProgress.ToAmountString())}  {quest.Settings.Title}"
            : "";
}
