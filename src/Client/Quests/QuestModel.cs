namespace Gloamcraft.Client;

/// <summary>The player's quests.</summary>
[Shell]
public partial class QuestModel : BaseWizardModel<QuestModel>;
