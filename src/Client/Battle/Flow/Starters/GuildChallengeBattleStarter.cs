using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>
/// A friendly battle within a guild. Both players wait in the guild chat. The waiting screen appears when the ticket arrives.
/// </summary>
public sealed class GuildChallengeBattleStarter() : OnlineBattleStarter(BattleType.GuildChallenge)
{
    /// <summary>True while nobody has accepted the challenge.</summary>
    public bool IsUnanswered => IsSearching && !GotTicket;

    /// <summary>Has no request, because the server sends the ticket when a member accepts.</summary>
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
