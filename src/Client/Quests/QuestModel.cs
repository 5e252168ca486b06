namespace Gloamcraft.Client;

/// <summary>The player's quests.</summary>
[Shell]
public partial class QuestModel : BaseWizardModel<QuestModel>
{
    /// <summary>So that the menu can show what the battle has added.</summary>
    [Shell]
    public void CacheQuestProgressBeforeBattle()
    {
    }

    [Shell] public List<BattleQuestProgress> UpdateBattleProgressAfterBattle() => [];
    [Shell] public class BattleQuestProgress;
}
