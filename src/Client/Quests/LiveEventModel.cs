namespace Gloamcraft.Client;

/// <summary>Live events.</summary>
[Shell]
public partial class LiveEventModel : BaseWizardModel<LiveEventModel>;
