namespace Gloamcraft.Client;

/// <summary>Challenges to and from friends.</summary>
[Shell]
public partial class ChallengeFriendModel : BaseWizardModel<ChallengeFriendModel>;
