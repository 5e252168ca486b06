namespace Gloamcraft.Client;

/// <summary>News of the community.</summary>
[Shell]
public partial class CommunityNewsModel : BaseWizardModel<CommunityNewsModel>;
