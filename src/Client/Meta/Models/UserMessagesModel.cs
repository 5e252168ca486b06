namespace Gloamcraft.Client;

/// <summary>Messages that the server keeps for the player.</summary>
[Shell]
public partial class UserMessagesModel : BaseWizardModel<UserMessagesModel>;
