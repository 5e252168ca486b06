using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>
/// Finds an opponent: the waiting player with the nearest rating, or a bot if nobody comes. Each type of battle has its own
/// queue. Guarded by the world's lock.
/// </summary>
internal sealed class MatchMaker(GameServer server)
{
    private readonly List<WaitingPlayer> waiting = [];

    private InteractionLimits Interactions => server.Features.Get<InteractionLimits>();

    /// <summary>Whether players get a bot if no opponent comes.</summary>
    public bool HasBots => server.Mechanics.MatchMakingSettings is { waitingBotOn: true, waitingTimeForBots.Count: > 0 };

    public bool IsWaiting(long player) => waiting.Exists(seeker => seeker.Player == player);

    /// <summary>Adds the player to the queue and returns the answer to the request.</summary>
    public FindBattleResponse Enter(Player player, WizardType wizard, BattleType type = BattleType.Multiplayer)
    {
        if (server.Battles.ActiveBattleOf(player.Id) is { } battle)
        {
            server.Battles.SendTicket(player, battle.Info);
            return new FindBattleResponse { status = BattleStatus.AlreadyInBattle };
        }
        var seeker = new WaitingPlayer(player.Id, player.Info.rating, wizard, type, server.BattleNow + TimeUntilBot(player))
        {
            RecentOpponents = RecentOpponents.Of(player),
            Address = server.World.PresenceOf(player.Id)?.Session.Address,
        };
        if (!waiting.Exists(other => (other.Player, other.Wizard, other.Type) == (seeker.Player, wizard, type)))
        {
            Leave(player);
            player.Transaction.Afterwards(() => waiting.Add(seeker));
        }
        return new FindBattleResponse { status = BattleStatus.WaitingForBattle };
    }

    public void Leave(Player player)
    {
        var id = player.Id;
        player.Transaction.Afterwards(() => waiting.RemoveAll(seeker => seeker.Player == id));
    }

    public void Step()
    {
        lock (server.Database.Gate)
        {
            waiting.RemoveAll(seeker => !server.World.IsOnline(seeker.Player));
            foreach (var seeker in waiting)
            {
                seeker.IsReliable = Interactions.Allows(Limits.MissedBattles, $"{seeker.Player}");
                seeker.IsAddressReliable = Interactions.Allows(Limits.MissedBattlesOfAddress, $"{seeker.Address}");
                seeker.IsAddressFlawless = Interactions.IsUnused(Limits.MissedBattlesOfAddress, $"{seeker.Address}");
                seeker.LastBattleWasSpoiled = !Interactions.Allows(Limits.SpoiledBattles, $"{seeker.Player}");
            }
            foreach (var first in waiting.ToList().Where(waiting.Contains))
            {
                var second = waiting.Where(other => other != first && other.Type == first.Type && MayMeet(first, other))
                    .MinBy(other => Math.Abs(other.Rating - first.Rating));
                if (second == null && server.BattleNow < first.BotAt)
                    continue;
                waiting.RemoveAll(seeker => seeker == first || seeker == second);
                Begin(first, second);
            }
        }
    }

    /// <summary>
    /// Counts a battle in which a player has not appeared, or has surrendered at once. It does not count for the address if the
    /// opponent is there, too. Many battles can be missed at the same time, so the address may exceed its limit, and then has to
    /// wait longer.
    /// </summary>
    public void NoteMissedBattle(Transaction transaction, BattleParticipant missing) => transaction.Afterwards(() =>
    {
        Interactions.Take(Limits.MissedBattles, $"{missing.PlayerId}");
        Interactions.Take(Limits.SpoiledBattles, $"{missing.Opponent.PlayerId}");
        if (!Equals(missing.Address, missing.Opponent.Address))
            Interactions.Charge(Limits.MissedBattlesOfAddress, $"{missing.Address}");
    });

    private static bool MayMeet(WaitingPlayer one, WaitingPlayer other) =>
        one.IsReliable && other.IsReliable
        && (Equals(one.Address, other.Address) || one.MayMeetStranger(other) && other.MayMeetStranger(one))
        && !one.RecentOpponents.Contains(other.Player) && !other.RecentOpponents.Contains(one.Player);

    private void Begin(WaitingPlayer left, WaitingPlayer? right)
    {
        try
        {
            server.World.Transact(transaction =>
            {
                var opponent = right == null ? null : transaction.Find(right.Player);
                server.Battles.Begin(left.Type, transaction.Find(left.Player)!, left.Wizard, opponent, right?.Wizard ?? default);
            });
        }
        catch (Exception error)
        {
            server.Log($"could not start a battle: {error}");
            var failed = new WaitingForBattleFailedBroadcast { status = WaitingForBattleStatus.MATCHMAKING_OFFLINE };
            foreach (var seeker in new[] { left, right }.OfType<WaitingPlayer>())
                server.World.PresenceOf(seeker.Player)?.Session.Push(MessageCodeZL.WAITING_FOR_BATTLE_FAILED_BROADCAST, failed);
        }
    }

    private long TimeUntilBot(Player player)
    {
        if (!HasBots)
            return long.MaxValue / 2;
        var times = server.Mechanics.MatchMakingSettings!.waitingTimeForBots;
        var row = Math.Clamp(player.Info.level, 1, times.Count) - 1;
        return player.Transaction.Random.Next(times.GetMinValue(row), times.GetMaxValue(row) + 1) * UnixTime.Second;
    }
}
