namespace Gloamcraft.Client;

/// <summary>The chest that victories fill.</summary>
[Shell]
public partial class VictoryChestModel : BaseWizardModel<VictoryChestModel>;
