namespace Gloamcraft.Client;

/// <summary>The player's wizards and their decks.</summary>
[Shell]
public partial class WizardModel : BaseWizardModel<WizardModel>;
