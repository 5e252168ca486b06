/*
 * Runs the same seeds twice, first with players who keep their gems and then with players who
 * spend them, so that the two tables can be compared. Live plays one player's days in a world of
 * its own and yields a labeled row of numbers at each time of interest. Print lets the players
 * live in parallel, groups their rows by label and averages each column. The columns have no names
 * in the code, so the order in Look must match the heading in Print.
 */
using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Server.Tests;

namespace Gloamcraft.Benchmarks;

/// <summary>
/// Simulates players who play ten battles a day, win six, pay nothing, and buy every upgrade that they can afford. Shows how fast
/// they advance in the first week, and what stays unused later.
/// </summary>
internal static class EconomyReport
{
    private const int Players = 4;

    private static readonly int[] usualDays = [1, 3, 7, 30];

    /// <param name="count">The number of players.</param>
    /// <param name="days">The days after which to print their state.</param>
    public static void Run(int count, int[] days)
    {
        days = days.Length > 0 ? days : usualDays;
        foreach (var spends in new[] { false, true })
            Print(count > 0 ? count : Players, days, spends);
    }

    private static void Print(int count, int[] days, bool spends)
    {
        Console.WriteLine(spends ? "\nfights in events and spends gems" : "keeps the gems");
        Console.WriteLine(
            "after     level arena trophies cards deck | gold gems | copies, beyond the next level | small medium large items "
            + "| cards that wait for copies, gold, items");
        // Live is lazy, so ToList makes the days pass inside the parallel work. Without it, they
        // would be simulated one player after another while the groups are formed. Each life
        // yields the same labels in order of time, which puts the groups in that order too.
        foreach (var moment in Enumerable.Range(1, count).InParallel(seed => Live(seed, days, spends).ToList())
            .SelectMany(life => life).GroupBy(look => look.After))
        {
            Console.WriteLine($"{moment.Key,-9}"
                + string.Concat(Enumerable.Range(0, moment.First().Values.Length).Select(column =>
                $" {moment.Average(look => look.Values[column]),6:0.#}")));
        }
    }

    private static IEnumerable<(string After, double[] Values)> Live(int seed, int[] days, bool spends)
    {
        // The world stays open between the yielded rows and is disposed when the caller has read
        // the last one.
        using var world = Regular.NewWorld(seed);
        var regular = new Regular(world);
        regular.Learn();
        yield return ("training", Look(regular));
        regular.PlayFirstHour();
        yield return ("an hour", Look(regular));
        // The spender acts for the same regular player, so Look can read the state in the same way
        // in both modes.
        var spender = new Spender(regular);
        // The days may be given in any order or twice: 30, 7, 7 prints day 7 and then day 30.
        for (var day = 1; day <= days.Max(); day++)
        {
            if (spends)
                spender.PlayDay();
            else
                regular.PlayDay();
            if (days.Contains(day))
                yield return ($"day {day}", Look(regular));
        }
    }

    private static double[] Look(Regular regular) => regular.Player.Read(player =>
    {
        var info = player.Info;
        var wallet = player.Wallet;
        var cards = player.State.cards.ConvertAll(card => new SpellDefinition(card));
        double Items(UpgradeCurrencyTier tier) =>
            wallet.upgradeCurrencies.Where(item => item.tier == tier).Sum(item => item.amount);
        // The deck's strength is the average of the nine strongest cards, or of all if there are
        // fewer. For copies beyond the next level, a card with 30 copies that needs 20 adds 10,
        // and one with 12 adds nothing rather than a negative number. The last three values count
        // cards, not copies.
        return new[]
        {
            info.level, info.arenaLevel, info.rating, cards.Count,
            cards.Select(card => card.Level + RarityUtil.NormalizedStrengthLevel(card.Rarity)).OrderDescending().Take(9)
                .Average(),
            wallet.softCurrency, wallet.hardCurrency, cards.Sum(card => card.Count),
            cards.Sum(card => Math.Max(0, card.Count - card.NextBigUpgrade.Cards)),
            Items(UpgradeCurrencyTier.Small), Items(UpgradeCurrencyTier.Medium), Items(UpgradeCurrencyTier.Large),
            cards.Count(card => card.Count < card.NextBigUpgrade.Cards),
            cards.Count(card => card is { HaveEnoughCards: true, CardsForNextLevel: > 0 }),
            cards.Count(card => card is { IsMaxedOut: false, CardsForNextLevel: 0 }),
        };
    });
}
