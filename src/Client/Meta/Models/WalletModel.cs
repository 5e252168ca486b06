namespace Gloamcraft.Client;

/// <summary>Gold, gems and upgrade items.</summary>
[Shell]
public partial class WalletModel : BaseWizardModel<WalletModel>;
