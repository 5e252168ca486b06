using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>
/// Challenges between friends. Clients don't measure the time, so the server tells both players when a challenge ends without an
/// answer. Challenges are only kept in memory, because they end when either player logs out.
/// </summary>
[StoredAs("FriendChallenges")]
internal sealed class FriendChallenges : Feature, IListener<BattleArranged>
{
    /// <summary>How long a computer player waits before it accepts, in milliseconds.</summary>
    private const long Consideration = 4 * UnixTime.Second;

    private readonly List<Challenge> open = [];

    /// <summary>Returns when the challenge expires, or null if it is not allowed.</summary>
    public long? Place(Player player, WizardType wizard, long opponentId)
    {
        var transaction = player.Transaction;
        var limits = transaction.Feature<InteractionLimits>();
        if (opponentId == player.Id || player.IsBusy || open.Exists(other => other.Challenger == player.Id)
            || transaction.Find(opponentId) is not { Availability: AvailabilityStatus.Available, IsBusy: false } opponent
            || !transaction.Feature<Circle>().AreFriends(player.Id, opponentId)
            || !limits.MayAsk($"{player.Id}", opponent) || !limits.Take(Limits.Challenges, player))
        {
            return null;
        }
        double seconds = Math.Min(transaction.Mechanics.MatchMakingSettings?.ChallengeTimeout ?? int.MaxValue, int.MaxValue);
        var challenge = new Challenge(player.Id, wizard, opponentId, player.Now, player.Now + (long)(seconds * UnixTime.Second));
        transaction.Afterwards(() => open.Add(challenge));
        opponent.Push(Handlers.ChallengeNotification, new ChallengeNotification
        {
            challenger = BattleSetup.Participant(Server, player, wizard),
            challengeExpirationTime = challenge.Expiry,
            battleType = BattleType.Challenge,
        });
        return challenge.Expiry;
    }

    /// <summary>Answers a challenge. If it is accepted, the battle begins with the challenger on the left.</summary>
    public bool Answer(Player player, WizardType wizard, long challengerId, bool accepts)
    {
        var transaction = player.Transaction;
        if (open.Find(other => (other.Challenger, other.Opponent) == (challengerId, player.Id)) is not { } challenge
            || transaction.Find(challengerId) is not { } challenger
            || (accepts && (!challenger.IsOnlineOrReconnecting || challenger.IsBusy || player.IsBusy)))
        {
            return false;
        }
        Forget(transaction, challenge);
        TellChallenger(transaction, challenge, accepts);
        if (!accepts)
            transaction.Feature<InteractionLimits>().Decline($"{challengerId}", player);
        else
            Server.Battles.Begin(BattleType.Challenge, challenger, challenge.Wizard, player, wizard);
        return true;
    }

    public void Withdraw(Player player)
    {
        if (open.Find(other => other.Challenger == player.Id) is not { } challenge)
            return;
        Forget(player.Transaction, challenge);
        TellOpponent(player.Transaction, challenge);
    }

    public override void Logout(Player player) => CallOff(player.Transaction, challenge => challenge.Involves(player.Id));

    public override void Tick(Transaction transaction)
    {
        CallOff(transaction, challenge =>
            transaction.Now >= challenge.Expiry || !Server.World.IsOnlineOrReconnecting(challenge.Challenger)
                || !Server.World.IsOnlineOrReconnecting(challenge.Opponent)
                && !ComputerPlayers.IsOne(transaction, challenge.Opponent));
        foreach (var challenge in open.FindAll(
            challenge => transaction.Now >= challenge.Placed + Consideration && transaction.Now < challenge.Expiry))
        {
            if (ComputerPlayers.IsOne(transaction, challenge.Opponent))
                Answer(transaction.Find(challenge.Opponent)!, default, challenge.Challenger, accepts: true);
        }
    }

    /// <summary>
    /// Cancels the other challenges of a player whose battle begins. If both players had challenged each other, the second
    /// challenge ends without a message.
    /// </summary>
    public void Handle(BattleArranged arranged)
    {
        var transaction = arranged.Player.Transaction;
        var battle = arranged.Battle;
        bool IsFulfilled(Challenge challenge) => battle.type == BattleType.Challenge
            && challenge.Involves(battle.leftPlayer!.userInfo!.userId)
            && challenge.Involves(battle.rightPlayer!.userInfo!.userId);

        transaction.Afterwards(() => open.RemoveAll(IsFulfilled));
        CallOff(transaction, challenge => challenge.Involves(arranged.Player.Id) && !IsFulfilled(challenge));
    }

    private static void TellChallenger(Transaction transaction, Challenge challenge, bool isAccepted) =>
        transaction.Find(challenge.Challenger)?.Push(Handlers.ChallengeReactionNotification, new ChallengeReactionNotification
        {
            challangedUserInfo = new() { userInfo = new() { userId = challenge.Opponent } },
            accepted = isAccepted,
        });

    private static void TellOpponent(Transaction transaction, Challenge challenge) => transaction.Find(challenge.Opponent)
        ?.Push(Handlers.CancelChallengeNotification, new CancelChallengeNotification { challengerId = challenge.Challenger });

    private void CallOff(Transaction transaction, Predicate<Challenge> isOver)
    {
        foreach (var challenge in open.FindAll(isOver))
        {
            Forget(transaction, challenge);
            TellOpponent(transaction, challenge);
            TellChallenger(transaction, challenge, isAccepted: false);
        }
    }

    private void Forget(Transaction transaction, Challenge challenge) => transaction.Afterwards(() => open.Remove(challenge));

    private sealed record Challenge(long Challenger, WizardType Wizard, long Opponent, long Placed, long Expiry)
    {
        public bool Involves(long player) => player == Challenger || player == Opponent;
    }
}
