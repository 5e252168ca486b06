namespace Gloamcraft.Client;

/// <summary>Special offers.</summary>
[Shell]
public partial class ShopOffersModel : BaseWizardModel<ShopOffersModel>;
