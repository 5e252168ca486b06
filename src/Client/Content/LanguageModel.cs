namespace Gloamcraft.Client;

/// <summary>The player's choice of a language.</summary>
[Shell]
public partial class LanguageModel : BaseWizardModel<LanguageModel>;
