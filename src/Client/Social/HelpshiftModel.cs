namespace Gloamcraft.Client;

/// <summary>Support conversations.</summary>
[Shell]
public partial class HelpshiftModel : BaseWizardModel<HelpshiftModel>;
