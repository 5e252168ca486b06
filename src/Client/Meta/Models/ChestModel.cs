namespace Gloamcraft.Client;

/// <summary>Chests and their slots.</summary>
[Shell]
public partial class ChestModel : BaseWizardModel<ChestModel>;
