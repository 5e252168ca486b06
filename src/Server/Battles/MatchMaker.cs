using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>Finds opponents: the waiting player of the nearest rating, or a bot for whom nobody comes.</summary>
internal sealed class MatchMaker(GameServer server)
{
    private const long Interval = 200;

    private readonly List<Seeker> waiting = [];
    private long nextRound;

    private sealed record Seeker(Player Player, WizardType Wizard, long BotAt);

    public bool IsWaiting
    {
        get
        {
            lock (waiting)
                return waiting.Count > 0;
        }
    }

    public void Enter(Player player, WizardType wizard)
    {
        lock (waiting)
        {
            if (waiting.Exists(seeker => seeker.Player == player))
                return;
            waiting.Add(new Seeker(player, wizard, server.Now + TimeUntilBot(player.Info.level)));
        }
        server.Battles.Wake();
    }

    /// <summary>Returns whether the player was still waiting.</summary>
    public bool Leave(Player player)
    {
        lock (waiting)
            return waiting.RemoveAll(seeker => seeker.Player == player) > 0;
    }

    public void Step(long now)
    {
        if (now < nextRound)
            return;
        nextRound = now + Interval;
        foreach (var (left, right) in TakePairs(now))
            Begin(left, right);
    }

    private List<(Seeker Left, Seeker? Right)> TakePairs(long now)
    {
        var pairs = new List<(Seeker, Seeker?)>();
        lock (waiting)
        {
            waiting.RemoveAll(seeker => !seeker.Player.IsOnline);
            while (waiting.Count > 1)
            {
                var first = waiting[0];
                var second = waiting.Skip(1).MinBy(other => Math.Abs(other.Player.Info.rating - first.Player.Info.rating))!;
                pairs.Add((first, second));
                waiting.Remove(first);
                waiting.Remove(second);
            }
            if (waiting is [{ } alone] && now >= alone.BotAt)
            {
                pairs.Add((alone, null));
                waiting.Clear();
            }
        }
        return pairs;
    }

    private void Begin(Seeker left, Seeker? right)
    {
        try
        {
            var info = BattleSetup.Create(server, left.Player, left.Wizard, right?.Player, right?.Wizard ?? default);
            server.Battles.Begin(info, left.Player, right?.Player);
        }
        catch (Exception error)
        {
            server.Log($"no battle came about: {error}");
            var failed = new WaitingForBattleFailedBroadcast { status = WaitingForBattleStatus.MATCHMAKING_OFFLINE };
            left.Player.Push(MessageCodeZL.WAITING_FOR_BATTLE_FAILED_BROADCAST, failed);
            right?.Player.Push(MessageCodeZL.WAITING_FOR_BATTLE_FAILED_BROADCAST, failed);
        }
    }

    private long TimeUntilBot(int level)
    {
        if (server.Mechanics.MatchMakingSettings is not { waitingBotOn: true } rules || rules.waitingTimeForBots.Count == 0)
            return long.MaxValue / 2;
        int row = Math.Clamp(level, 1, rules.waitingTimeForBots.Count) - 1;
        return Random.Shared.Next(rules.waitingTimeForBots.GetMinValue(row), rules.waitingTimeForBots.GetMaxValue(row) + 1) * 1000L;
    }
}
