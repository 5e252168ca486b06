namespace Gloamcraft.Client;

/// <summary>The player's VIP state.</summary>
[Shell]
public partial class VipModel : BaseWizardModel<VipModel>;
