using System.Linq;
using System.Threading.Tasks;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

// Ends the battle: players report the result, and the server simulates the battle to determine the winner.
internal sealed partial class OnlineBattle
{
    /// <summary>How long a player who is behind has to see the end, in milliseconds.</summary>
    private const long TimeToLeave = 5000;

    /// <summary>
    /// The shortest time between two simulations, in milliseconds. Simulating a battle takes a moment, so reports of an end are
    /// not checked more often.
    /// </summary>
    private const long TimeBetweenVerdicts = 1000;

    private bool isReported;
    private long lastVerdict = long.MinValue / 2;
    private Task judging = Task.CompletedTask;
    private bool hasOddities;
    private long endedAt;
    private CreepOwner winner;
    private Task settling = Task.CompletedTask;

    public void Report(BattleParticipant participant, FinishBattleRequest report)
    {
        participant.ReportedWinner = report.winner;
        isReported = true;
    }

    private void JudgeReports(long now)
    {
        if (!isReported || !judging.IsCompleted || now - lastVerdict < TimeBetweenVerdicts
            || !Players.Any(player => player.ReportedWinner != null && player.Reports.Take()))
        {
            return;
        }
        isReported = false;
        lastVerdict = now;
        Judge(false);
    }

    /// <summary>
    /// Checks whether the battle has ended, although the player's report may not have arrived yet. The task ends when the result
    /// is stored, or when the battle turns out to continue.
    /// </summary>
    public Task CheckEnd(BattleParticipant participant) =>
        !HasEnded && participant.Reports.Take() ? Judge(false) : judging;

    /// <summary>Simulates the rest of the battle without its players. The task ends when the battle is settled.</summary>
    public Task PlayToItsEnd() => Judge(true);

    private Task Judge(bool playOn) => judging.IsCompleted ? judging = Judge(ticks.ToList(), playOn) : judging;

    /// <summary>Runs in a background queue, because the thread that updates all battles must not wait for a simulation.</summary>
    private async Task Judge(List<RemoteTick> recorded, bool playOn)
    {
        await server.Judging.Run(() =>
        {
            Verdict? verdict = null;
            try
            {
                verdict = JudgeQuietly(recorded, playOn);
            }
            catch (Exception error)
            {
                server.Log($"replaying battle {Info.id} to find the winner failed: {error}");
            }
            lock (this)
                Accept(verdict, playOn);
            return verdict;
        }).ConfigureAwait(false);
        await settling.ConfigureAwait(false);
    }

    /// <summary>Logs only the first error, because a modified client can play thousands of cards that do not exist.</summary>
    private Verdict JudgeQuietly(List<RemoteTick> recorded, bool playOn)
    {
        var log = new LogCapture(most: 1);
        try
        {
            return Referee.Judge(Info, recorded, server.Mechanics, playOn);
        }
        finally
        {
            log.Dispose();
            if (log.Entries is [var first] && !hasOddities)
            {
                hasOddities = true;
                server.Log($"battle {Info.id}: {first.Text} {first.Exception}", Left.Address);
            }
        }
    }

    private void Accept(Verdict? verdict, bool isFinal)
    {
        if (HasEnded)
            return;
        if (verdict is { Winner: not CreepOwner.UndefinedCreepOwner })
        {
            foreach (var participant in Players)
                participant.QuestProgress = verdict.QuestProgress[participant.Side];
            End(verdict.Winner, verdict.WasOvertime, server.BattleNow, verdict.Ticks);
            return;
        }
        if (verdict != null)
        {
            // The simulation has found no winner, so a reported end was wrong. The battle continues, unless it was simulated to
            // its end.
            if (isFinal)
                End(CreepOwner.UndefinedCreepOwner, false, server.BattleNow);
            return;
        }
        // The server's simulation has failed, so all players who are connected must report the same winner.
        var reports = Players.Where(player => player.IsConnected || player.ReportedWinner != null)
            .Select(player => player.ReportedWinner).Distinct().ToList();
        if (reports is [{ } agreed])
            End(agreed, false, server.BattleNow);
        else if (isFinal || !reports.Contains(null))
            End(CreepOwner.UndefinedCreepOwner, false, server.BattleNow);
    }

    private void End(CreepOwner won, bool wasOvertime, long now, List<RemoteTick>? played = null)
    {
        HasEnded = true;
        winner = won;
        endedAt = now;
        NextStep = now;
        server.Log($"battle {Info.id} of {string.Join(" and ", Players.Select(NameWithNumber))} ended after {ticks.Count} ticks: "
            + $"winner {won}, {ComparedStates} client states compared, {DifferentStates} out of sync", Left.Address);
        // Settle in the background, because it writes to the disk, for which no battle should wait.
        settling = Task.Run(() => server.Battles.Settle(this, won, wasOvertime, played ?? ticks));
    }

    /// <summary>The operator needs the number to ban a player, because names are not unique.</summary>
    private string NameWithNumber(BattleParticipant player) =>
        $"{(player == Left ? Info.leftPlayer : Info.rightPlayer)?.userInfo?.name} ({player.PlayerId})";

    private void FinishLeaving(long now)
    {
        NextStep = now + TickSize;
        var behind = Players.Where(participant => participant is { IsReachable: true, ReportedWinner: null }).ToList();
        if (behind.Count > 0 && now - endedAt < TimeToLeave)
        {
            foreach (var participant in behind)
                SendTicks(participant, now);
            return;
        }
        foreach (var participant in behind)
        {
            var end = new BattleFinishedBroadcast { winner = winner };
            end.ticks.AddRange(TicksFor(participant, int.MaxValue).ticks);
            participant.Session!.Push(MessageCodeZL.BATTLE_FINISHED_BROADCAST, end);
        }
        NextStep = long.MaxValue;
        _ = settling.ContinueWith(_ =>
        {
            server.Battles.Forget(this);
            server.Battles.Dismiss(this);
            // A session that waits for its client still refers to the battle, whose ticks can take up megabytes.
            lock (this)
            {
                ticks.Clear();
                WrittenTicks = 0;
            }
        }, TaskScheduler.Default);
    }
}
