namespace Gloamcraft.Client;

/// <summary>The player's guild.</summary>
[Shell]
public partial class GuildsModel : BaseWizardModel<GuildsModel>;
