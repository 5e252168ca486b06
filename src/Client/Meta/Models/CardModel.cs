namespace Gloamcraft.Client;

/// <summary>The cards that the player owns, and their levels.</summary>
[Shell]
public partial class CardModel : BaseWizardModel<CardModel>;
