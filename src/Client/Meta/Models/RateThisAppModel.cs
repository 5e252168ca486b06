namespace Gloamcraft.Client;

/// <summary>When to ask for a rating of the program.</summary>
[Shell]
public partial class RateThisAppModel : BaseWizardModel<RateThisAppModel>;
