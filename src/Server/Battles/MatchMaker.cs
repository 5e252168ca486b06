using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>
/// Finds opponents: the waiting player of the nearest rating, or a bot for whom nobody comes. Each type of battle has a queue
/// of its own. Guarded by the world's lock.
/// </summary>
internal sealed class MatchMaker(GameServer server)
{
    private readonly List<WaitingPlayer> waiting = [];

    private sealed record WaitingPlayer(long Player, int Rating, WizardType Wizard, BattleType Type, long BotAt);

    public bool IsWaiting(long player) => waiting.Exists(seeker => seeker.Player == player);

    /// <summary>Returns the answer for who asks for a battle.</summary>
    public FindBattleResponse Enter(Player player, WizardType wizard, BattleType type = BattleType.Multiplayer)
    {
        if (server.Battles.ActiveBattleOf(player.Id) is { } battle)
        {
            server.Battles.SendTicket(player, battle.Info);
            return new FindBattleResponse { status = BattleStatus.AlreadyInBattle };
        }
        var seeker = new WaitingPlayer(player.Id, player.Info.rating, wizard, type, server.BattleNow + TimeUntilBot(player));
        if (!waiting.Exists(other => (other.Player, other.Wizard, other.Type) == (seeker.Player, wizard, type)))
        {
            Leave(player);
            player.Transaction.Afterwards(() => waiting.Add(seeker));
        }
        return new FindBattleResponse { status = BattleStatus.WaitingForBattle };
    }

    /// <summary>Returns whether the player was still waiting.</summary>
    public bool Leave(Player player)
    {
        var id = player.Id;
        player.Transaction.Afterwards(() => waiting.RemoveAll(seeker => seeker.Player == id));
        return IsWaiting(id);
    }

    public void Step()
    {
        lock (server.Database.Gate)
        {
            waiting.RemoveAll(seeker => !server.World.IsOnline(seeker.Player));
            foreach (var first in waiting.ToList().Where(waiting.Contains))
            {
                var second = waiting.Where(other => other != first && other.Type == first.Type)
                    .MinBy(other => Math.Abs(other.Rating - first.Rating));
                if (second == null && server.BattleNow < first.BotAt)
                    continue;
                waiting.RemoveAll(seeker => seeker == first || seeker == second);
                Begin(first, second);
            }
        }
    }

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
            server.Log($"no battle came about: {error}");
            var failed = new WaitingForBattleFailedBroadcast { status = WaitingForBattleStatus.MATCHMAKING_OFFLINE };
            foreach (var seeker in new[] { left, right }.OfType<WaitingPlayer>())
                server.World.PresenceOf(seeker.Player)?.Session.Push(MessageCodeZL.WAITING_FOR_BATTLE_FAILED_BROADCAST, failed);
        }
    }

    private long TimeUntilBot(Player player)
    {
        if (server.Mechanics.MatchMakingSettings is not { waitingBotOn: true, waitingTimeForBots: { Count: > 0 } times })
            return long.MaxValue / 2;
        var row = Math.Clamp(player.Info.level, 1, times.Count) - 1;
        return player.Transaction.Random.Next(times.GetMinValue(row), times.GetMaxValue(row) + 1) * UnixTime.Second;
    }
}
