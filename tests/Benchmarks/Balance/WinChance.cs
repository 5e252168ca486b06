using System.Linq;

namespace Gloamcraft.Benchmarks;

/// <summary>
/// Estimates each side's chance of winning at any time of a duel. It is learnt from finished duels by logistic regression,
/// separately for each part of a battle.
/// </summary>
internal sealed class WinChance
{
    private const int Parts = 10, Rounds = 12;
    private const double Calm = 1, Lost = 0.05;

    private readonly double[] starts;
    private readonly double[][] weights;

    public WinChance(List<Outcome> duels)
    {
        var moments = duels.SelectMany(duel => duel.Moments.Select(moment => (moment, duel.LeftWon)))
            .OrderBy(pair => pair.moment.Seconds).ToList();
        starts = Enumerable.Range(0, Parts).Select(part => moments[moments.Count * part / Parts].moment.Seconds).ToArray();
        weights = Enumerable.Range(0, Parts).Select(part =>
            Learn(moments.GetRange(moments.Count * part / Parts, moments.Count / Parts))).ToArray();
    }

    /// <summary>
    /// How many seconds the loser played on after the chance of winning had dropped below one in twenty for good.
    /// </summary>
    public double HopelessSeconds(Outcome duel)
    {
        var last = duel.Moments.FindLastIndex(moment => (duel.LeftWon ? 1 - Chance(moment) : Chance(moment)) >= Lost);
        return last + 1 < duel.Moments.Count ? duel.Seconds - duel.Moments[last + 1].Seconds : 0;
    }

    /// <summary>Whether the later winner was behind at that second.</summary>
    public bool IsTurnedAfter(Outcome duel, double seconds) =>
        duel.Moments.FindLast(moment => moment.Seconds <= seconds) is { } then && Chance(then) >= 0.5 != duel.LeftWon;

    /// <summary>The left side's chance of winning.</summary>
    public double Chance(Moment moment)
    {
        var part = Math.Max(0, Array.FindLastIndex(starts, start => start <= moment.Seconds));
        return Chance(weights[part], moment.Lead);
    }

    private static double Chance(double[] weights, double[] lead) =>
        1 / (1 + Math.Exp(-weights.Zip(lead, (weight, value) => weight * value).Sum()));

    /// <summary>
    /// Finds the most likely weights by Newton's method. There is no constant term, because the sides are equal.
    /// </summary>
    private static double[] Learn(List<(Moment Moment, bool LeftWon)> moments)
    {
        var size = moments[0].Moment.Lead.Length;
        var found = new double[size];
        for (var round = 0; round < Rounds; round++)
        {
            var slope = new double[size];
            var bend = new double[size, size];
            for (var i = 0; i < size; i++)
            {
                slope[i] = -Calm * found[i];
                bend[i, i] = Calm;
            }
            foreach (var (moment, won) in moments)
            {
                var chance = Chance(found, moment.Lead);
                for (var i = 0; i < size; i++)
                {
                    slope[i] += ((won ? 1 : 0) - chance) * moment.Lead[i];
                    for (var j = 0; j < size; j++)
                        bend[i, j] += chance * (1 - chance) * moment.Lead[i] * moment.Lead[j];
                }
            }
            found = found.Zip(LeastSquares.Solve(bend, slope), (weight, step) => weight + step).ToArray();
        }
        return found;
    }
}

/// <summary>Solves the equations for the chances of winning and for the values of cards.</summary>
internal static class LeastSquares
{
    /// <summary>Solves a system of equations with a symmetric, positive definite matrix. It overwrites both arguments.</summary>
    public static double[] Solve(double[,] matrix, double[] target)
    {
        var size = target.Length;
        for (var row = 0; row < size; row++)
        {
            for (var other = row + 1; other < size; other++)
            {
                var factor = matrix[other, row] / matrix[row, row];
                for (var column = row; column < size; column++)
                    matrix[other, column] -= factor * matrix[row, column];
                target[other] -= factor * target[row];
            }
        }
        for (var row = size - 1; row >= 0; row--)
        {
            for (var column = row + 1; column < size; column++)
                target[row] -= matrix[row, column] * target[column];
            target[row] /= matrix[row, row];
        }
        return target;
    }
}
