/*
 * Lets each simulated career stop at the requested levels, then sends its deck through live events
 * as a careless and as a sensible player. Fight plays one run until the wins or defeats reach the
 * event's limit, and PrizeFor turns the number of wins into gold, cards and gems. Print averages
 * many runs, which are spread evenly over the players.
 */
using System.Linq;
using static Gloamcraft.Protocol.LiveEventsMilestoneReward;

namespace Gloamcraft.Benchmarks;

/// <summary>Shows how far players of different skill get in a live event, and what they win.</summary>
internal static class EventsReport
{
    private const int Players = 24;

    private static readonly int[] usualLevels = [4, 6, 10];

    public static void Run(int count, int[] levels)
    {
        count = count > 0 ? count : 96;
        levels = levels.Length > 0 ? levels : usualLevels;
        // Each career is one player who only moves forward, so the levels should ascend. After
        // level 10, a request for level 4 would show the advanced player again. The stages have
        // the same order as the levels, which the loop below relies on.
        var careers = Enumerable.Range(1, Players).InParallel(seed => Career.Play(seed, levels));
        Console.WriteLine("level who       | wins, all | gold cards gems, of a run");
        for (var i = 0; i < levels.Length; i++)
        {
            foreach (var style in new[] { PlayStyle.Careless, PlayStyle.Sensible })
                Print(careers.ConvertAll(career => career[i]), style, count);
        }
    }

    private static void Print(List<Stage> stages, PlayStyle style, int count)
    {
        // The remainder selects the player, so the usual 96 runs give each of the 24 players four.
        var runs = Enumerable.Range(0, count).InParallel(number =>
            (Stage: stages[number % Players], Wins: Fight(stages[number % Players], style, number)));
        var prizes = runs.ConvertAll(run => PrizeFor(run.Stage.Event.Settings, run.Wins));
        Console.WriteLine($"{stages[0].Level,5} {style,-9} | {runs.Average(run => run.Wins),4:0.0} "
            + $"{runs.Share(run => run.Wins == run.Stage.Event.Settings.maxProgress),4} | "
            + $"{prizes.Average(prize => prize.Gold),4:0} {prizes.Average(prize => prize.Cards),5:0} "
            + $"{prizes.Average(prize => prize.Gems),4:0}");
    }

    private static (int Gold, int Cards, int Gems) PrizeFor(Protocol.LiveEventSettings rules, int wins)
    {
        // The chest depends on the final number of wins alone, and the list needs an entry for
        // zero wins too. Milestones add up: all that were reached on the way are paid.
        var chest = rules.chestRewards[wins];
        var milestones = rules.milestoneRewards.FindAll(milestone => milestone.targetProgress <= wins);
        return (chest.goldAmount + Paid(CurrencyType.Soft),
            chest.itemsAmount + milestones.Where(milestone => milestone.rewardType != MilestoneRewardType.Currency)
                .Sum(milestone => milestone.rewardAmount),
            Paid(CurrencyType.Hard));

        int Paid(CurrencyType currency) => milestones.Where(milestone =>
            milestone.rewardType == MilestoneRewardType.Currency && milestone.currencyType == currency)
            .Sum(milestone => milestone.rewardAmount);
    }

    private static int Fight(Stage stage, PlayStyle style, int number)
    {
        var wins = 0;
        var defeats = 0;
        var rules = stage.Event.Settings;
        // The opponents are listed by wins so far, and the list ends before maxProgress, so this
        // condition also keeps the index below in range.
        while (wins < rules.maxProgress && defeats < rules.maxFails)
        {
            var rivals = stage.Event.Opponents[wins];
            // Later runs of a player start with another rival, and a defeat moves on to the next
            // one. Run 49 is the player's third, so after one defeat it takes index 2 + 1 = 3. The
            // id contains the defeats because it seeds the simulated player's randomness, which
            // would otherwise repeat in the next attempt.
            var duel = Duel.Fight($"event-{style}-{stage.Level}-{number}-{wins}-{defeats}", (style, stage.Deck),
                (PlayStyle.Bot, rivals[(number / Players + defeats) % rivals.Count]));
            // A duel that nobody wins counts as a defeat, so each pass brings the run closer to
            // its end.
            _ = duel.LeftWon ? wins++ : defeats++;
        }
        return wins;
    }
}
