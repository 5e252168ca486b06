namespace Gloamcraft.Client;

/// <summary>Shows what the last battle added to the quests.</summary>
[Shell]
public class QuestProgressHint
{
    public static QuestProgressHint? Show(List<QuestModel.BattleQuestProgress> progress, Vector2 anchor) => null;
}
