using System.Linq;
using System.Threading.Tasks;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

// How a battle ends: players report it, and the server plays the battle itself to see who has won.
internal sealed partial class OnlineBattle
{
    /// <summary>Who is behind gets so long to see the end.</summary>
    private const long TimeToLeave = 5000;

    private bool isJudged;
    private long endedAt;
    private CreepOwner winner;

    public void Report(BattleSeat seat, FinishBattleRequest report)
    {
        seat.ReportedWinner = report.winner;
        if (!HasEnded)
            Judge(false);
    }

    private void PlayToItsEnd() => Judge(true);

    /// <summary>Away from the thread that keeps the time: a whole battle takes a moment.</summary>
    private void Judge(bool playOn)
    {
        if (isJudged)
            return;
        isJudged = true;
        var recorded = ticks.ToList();
        _ = Task.Run(() =>
        {
            Verdict? verdict = null;
            try
            {
                verdict = Referee.Judge(Info, recorded, server.Mechanics, playOn);
            }
            catch (Exception error)
            {
                server.Log($"battle {Info.id} could not be judged: {error}");
            }
            lock (this)
                Accept(verdict, playOn);
        });
    }

    private void Accept(Verdict? verdict, bool isFinal)
    {
        isJudged = false;
        if (HasEnded)
            return;
        if (verdict is { Winner: not CreepOwner.UndefinedCreepOwner })
        {
            End(verdict.Winner, verdict.WasOvertime, server.Now, verdict.Ticks);
            return;
        }
        // No end to be seen here, so it takes all who are there to say the same.
        var reports = Players.Where(seat => seat.IsConnected || seat.ReportedWinner != null).Select(seat => seat.ReportedWinner).Distinct().ToList();
        if (reports is [{ } agreed])
            End(agreed, false, server.Now);
        else if (isFinal || !reports.Contains(null))
            End(CreepOwner.UndefinedCreepOwner, false, server.Now);
    }

    private void End(CreepOwner won, bool wasOvertime, long now, List<RemoteTick>? played = null)
    {
        HasEnded = true;
        (winner, endedAt, NextStep) = (won, now, now);
        server.Log($"battle {Info.id} ended after {ticks.Count} ticks: {won}, {ComparedStates} states compared, {DifferentStates} different");
        // Writes to the disk, for which no battle shall wait.
        _ = Task.Run(() => server.Battles.Settle(this, won, wasOvertime, played ?? ticks));
    }

    private void FinishLeaving(long now)
    {
        NextStep = now + TickSize;
        var behind = Players.Where(seat => seat is { IsConnected: true, ReportedWinner: null }).ToList();
        if (behind.Count > 0 && now - endedAt < TimeToLeave)
        {
            foreach (var seat in behind)
                SendTicks(seat, now);
            return;
        }
        foreach (var seat in behind)
        {
            var end = new BattleFinishedBroadcast { winner = winner };
            end.ticks.AddRange(TicksFor(seat, int.MaxValue, now).ticks);
            seat.Session!.Push(MessageCodeZL.BATTLE_FINISHED_BROADCAST, end);
        }
        server.Battles.Forget(this);
    }
}
