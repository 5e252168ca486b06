using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>
/// A friendly battle within a guild. Both sides wait in the guild's chat; the waiting screen comes with the ticket.
/// </summary>
public sealed class GuildChallengeBattleStarter() : OnlineBattleStarter(BattleType.GuildChallenge)
{
    /// <summary>No battle has come of it yet.</summary>
    public bool IsUnanswered => IsSearching && !GotTicket;

    /// <summary>The ticket comes unasked, when a member accepts.</summary>
    protected override void AskForBattleTicket()
    {
    }

    protected override void OnBattleTicketReceived(BattleServerTicket ticket)
    {
        if (WaitingForOpponentPopup == null && !GotTicket)
            NavigationZL.Instance.LoadWaitingForOpponentScene(null);
        base.OnBattleTicketReceived(ticket);
    }
}
