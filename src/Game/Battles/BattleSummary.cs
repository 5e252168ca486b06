using System.Globalization;
using System.Linq;

namespace Gloamcraft.Game;

/// <summary>Statistics over several battles.</summary>
internal sealed class BattleSummary(List<BotBattleResult> battles)
{
    public int Battles => battles.Count;
    public int LeftWins => battles.Count(battle => battle.Winner == CreepOwner.LeftPlayer);
    public int RightWins => battles.Count(battle => battle.Winner == CreepOwner.RightPlayer);
    public double ShortestSeconds => Sorted[0];
    public double MedianSeconds => Sorted[Sorted.Count / 2];
    public double LongestSeconds => Sorted[^1];
    public double CardsPerSide => battles.Average(battle => (battle.Left.Total + battle.Right.Total) / 2.0);

    /// <summary>The cards of the decks that were not played in any of the battles.</summary>
    public List<string> NeverPlayed => battles.SelectMany(battle => battle.Left.Concat(battle.Right))
        .GroupBy(card => card.Key, card => card.Value).Where(card => card.Sum() == 0).Select(card =>
            card.Key.ToString()).ToList();

    /// <summary>Each error is listed once, with the first battle that logged it.</summary>
    public List<string> Errors { get; } =
        battles.SelectMany(battle => battle.Errors.Select(error => (battle.Id, error))).DistinctBy(error => error.error)
            .Select(error => $"{error.Id}: {error.error}").ToList();

    private List<double> Sorted => battles.Select(battle => battle.Seconds).Order().ToList();

    public override string ToString() => string.Create(
        CultureInfo.InvariantCulture,
        $"{Battles} {(Battles == 1 ? "battle" : "battles")}: left won {LeftWins}, right won {RightWins}; "
        + $"{ShortestSeconds:0.0} to {LongestSeconds:0.0} s, median {MedianSeconds:0.0} s\n{CardsPerSide:0.0} cards a side"
        + $"{(NeverPlayed.Count > 0 ? "; never played: " + string.Join(", ", NeverPlayed) : "")}; {Errors.Count} errors");
}
