namespace Gloamcraft.Client;

/// <summary>The gift that comes for free from time to time.</summary>
[Shell]
public partial class FreeGiftModel : BaseWizardModel<FreeGiftModel>;
