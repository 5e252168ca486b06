using System.Linq;
using System.Text.Json.Serialization;
using Gloamcraft.Protocol;
using static Gloamcraft.Protocol.FriendlyBattleRequestInfo.ChallengeStatus;

namespace Gloamcraft.Server;

/// <summary>
/// Challenges to a whole guild. The first member who accepts plays. The guild's chat gets each change of a challenge. Challenges
/// are stored, so that after a crash the server can cancel them in the chat.
/// </summary>
[StoredAs("FriendlyBattles")]
internal sealed class FriendlyBattles : Feature, IListener<BattleArranged>, IListener<BattleSettled>
{
    public static IReadOnlyList<FriendlyBattleRequestInfo> OpenIn(Transaction transaction) => Open(transaction);

    public static bool Challenge(Player player, WizardType wizard, string? taunt)
    {
        var transaction = player.Transaction;
        if (Guild.Of(player) == null || ChallengeOf(transaction, player.Id) != null || player.IsBusy
            || taunt?.Length > Limits.CharactersOfChatLine
            || !transaction.Feature<InteractionLimits>().Take(Limits.Challenges, player))
        {
            return false;
        }
        var challenge = new FriendlyBattleRequestInfo { userInfo = Guild.Profile(player), wizard = wizard, tauntMessage = taunt };
        Open(transaction).Add(challenge);
        Announce(transaction, challenge, ChallengeCreated);
        transaction.Raise(new AnswerAwaited(transaction));
        return true;
    }

    /// <summary>Cancels the player's challenge. Returns whether there was one.</summary>
    public static bool Cancel(Player player)
    {
        if (ChallengeOf(player.Transaction, player.Id) is not { } challenge)
            return false;
        Cancel(player.Transaction, challenge);
        return true;
    }

    /// <summary>Accepts a challenge and begins the battle, with the challenger on the left.</summary>
    public static bool Accept(Player player, WizardType wizard, long challengerId)
    {
        var transaction = player.Transaction;
        if (ChallengeOf(transaction, challengerId) is not { } challenge || challengerId == player.Id || player.IsBusy
            || challenge.userInfo!.clanTag != player.Info.clanTag
            || transaction.Find(challengerId) is not { IsOnlineOrReconnecting: true } challenger)
        {
            return false;
        }
        Open(transaction).Remove(challenge);
        var battle =
            transaction.Server.Battles.Begin(BattleType.GuildChallenge, challenger, challenge.wizard, player, wizard);
        challenge.opponentUser = Guild.Profile(player);
        challenge.battleId = battle.id;
        Announce(transaction, challenge, ChallengeAccepted);
        return true;
    }

    public override void Start(Transaction transaction) => CancelAll(transaction, _ => true);

    public override void Logout(Player player) => Cancel(player);

    public override void Tick(Transaction transaction) => CancelAll(transaction, challenge =>
    {
        var lifetime = Guild.RulesOf(transaction).GuildFriendlyBattleRequestDurationInSeconds * UnixTime.Second;
        return transaction.Now >= challenge.time + lifetime || !Server.World.IsOnlineOrReconnecting(challenge.userInfo!.userId);
    });

    public void Handle(BattleArranged arranged) => Cancel(arranged.Player);

    public void Handle(BattleSettled settled)
    {
        if (settled is not { Battle: { type: BattleType.GuildChallenge } battle, Side: CreepOwner.LeftPlayer })
            return;
        var outcome = new FriendlyBattleRequestInfo
        {
            userInfo = battle.leftPlayer!.userInfo,
            wizard = battle.leftPlayer.wizard!.wizardType,
            opponentUser = battle.rightPlayer!.userInfo,
            battleId = battle.id,
            challengerWon = settled.HasWon,
        };
        Announce(settled.Player.Transaction, outcome, ChallengeFinished);
    }

    private static List<FriendlyBattleRequestInfo> Open(Transaction transaction) => transaction.Records.Single<Challenges>().Open;

    private static FriendlyBattleRequestInfo? ChallengeOf(Transaction transaction, long playerId) =>
        Open(transaction).Find(challenge => challenge.userInfo!.userId == playerId);

    private static void CancelAll(Transaction transaction, Func<FriendlyBattleRequestInfo, bool> isOver)
    {
        foreach (var challenge in Open(transaction).Where(isOver).ToList())
            Cancel(transaction, challenge);
    }

    private static void Cancel(Transaction transaction, FriendlyBattleRequestInfo challenge)
    {
        Open(transaction).Remove(challenge);
        Announce(transaction, challenge, ChallengeCanceled);
    }

    /// <summary>Announces the change in the guild in which the challenge was made.</summary>
    private static void Announce(
        Transaction transaction, FriendlyBattleRequestInfo challenge, FriendlyBattleRequestInfo.ChallengeStatus status)
    {
        challenge.status = status;
        challenge.time = transaction.Now;
        Guild.Find(transaction, challenge.userInfo!.clanTag)?.Announce(ChatMessageType.FriendlyBattleMessage, challenge);
    }

    [StoredAs("FriendlyBattles.Challenges")]
    private sealed class Challenges
    {
        [JsonPropertyName("Open")] public List<FriendlyBattleRequestInfo> Open = [];
    }
}
