namespace Gloamcraft.Client;

/// <summary>Leaderboards.</summary>
[Shell]
public partial class LeaderboardsModel : BaseWizardModel<LeaderboardsModel>;
