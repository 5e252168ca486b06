using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Server;

namespace Gloamcraft.Benchmarks;

/// <summary>
/// Measures how much one copy of each card adds to the chance of winning. Random decks of equal strength fight each other, with
/// the cards that players of the level can own. The values come from a least-squares fit.
/// </summary>
internal static class CardsReport
{
    private const int DeckSize = 14;

    /// <summary>Levels, and the arena in which players usually reach them.</summary>
    private static readonly (int Level, int Arena)[] usualStages = [(3, 1), (6, 2), (10, 5)];

    public static void Run(int count, int[] levels)
    {
        count = count > 0 ? count : 2000;
        var styles = new[] { PlayStyle.Sensible, PlayStyle.Bot };
        var stages = usualStages.Where(stage => levels.Length == 0 || levels.Contains(stage.Level)).ToList();
        var worth = stages.SelectMany(stage => styles.Select(style => Measure(stage.Level, stage.Arena, style, count))).ToList();
        Console.WriteLine("points for a copy       " + string.Concat(
            stages.SelectMany(stage => styles.Select(style => $"{stage.Level,4} {style.ToString()[..3],-4}"))));
        foreach (var card in worth.SelectMany(column => column.Keys).Distinct()
            .OrderByDescending(card => worth.Where(column => column.ContainsKey(card)).Average(column => column[card])))
        {
            Console.WriteLine($"{card,-24}" + string.Concat(
                worth.Select(column => column.TryGetValue(card, out var points) ? $"{points,8:+0;-0} " : "       . ")));
        }
    }

    private static Dictionary<SpellType, double> Measure(int level, int arena, PlayStyle style, int count)
    {
        var pool = Cards.Obtainable(SettingsProvider.DefaultProvider, arena);
        var duels = Enumerable.Range(0, count).InParallel(number =>
        {
            var random = new Random(number);
            var left = Draw(pool, level, random);
            var right = Draw(pool, level, random);
            return (left, right, Duel.Fight($"cards-{level}-{number}", (style, left), (style, right)).Winner);
        });
        var size = pool.Count;
        var matrix = new double[size, size];
        var target = new double[size];
        for (var i = 0; i < size; i++)
            matrix[i, i] = 1;
        foreach (var (left, right, winner) in duels)
        {
            var lead = pool.ConvertAll(card => (double)CopiesOf(left, card) - CopiesOf(right, card));
            for (var i = 0; i < size; i++)
            {
                target[i] += lead[i] * winner switch
                {
                    CreepOwner.LeftPlayer => 0.5,
                    CreepOwner.RightPlayer => -0.5,
                    _ => 0,
                };
                for (var j = 0; j < size; j++)
                    matrix[i, j] += lead[i] * lead[j];
            }
        }
        // Each card is compared with the average, because adding a copy means leaving out another card.
        var found = LeastSquares.Solve(matrix, target);
        var average = found.Average();
        return pool.Select((card, i) => (card.SpellType, found[i])).ToDictionary(
            pair => pair.SpellType, pair => 100 * (pair.Item2 - average));
    }

    private static int CopiesOf(BattleParticipantInfo side, SpellSettings card) =>
        side.wizard!.cards.Count(copy => copy.spellType == (int)card.SpellType);

    private static BattleParticipantInfo Draw(List<SpellSettings> pool, int level, Random random)
    {
        var deck = new PracticeOpponent();
        while (deck.BotDeck.Count < DeckSize)
        {
            var card = pool[random.Next(pool.Count)];
            var most = SettingsProvider.DefaultProvider.SpellProgressSettings!.MaxNumOfDuplicatesInDeck(card.SpellType);
            if (deck.BotDeck.Count(other => other.Spell == card.SpellType) < most)
                deck.BotDeck.Add(new PracticeOpponent.CardInDeck { Spell = card.SpellType });
        }
        // The level of a player's cards grows half as fast as the player's own.
        var side = deck.Build((level + 2) / 2, 0);
        side.isBot = true;
        side.difficulty = BotDifficulty.HardDifficulty;
        side.userInfo!.level = level;
        side.userInfo.arenaLevel = 3;
        return side;
    }
}
