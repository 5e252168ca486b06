namespace Gloamcraft.Client;

/// <summary>What the shop sells.</summary>
[Shell]
public partial class ShopModel : BaseWizardModel<ShopModel>;
