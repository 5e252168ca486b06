/*
 * Every deck fights every other one from both sides, and each duel becomes two Fought records, one
 * from the view of each side. The tables of decks and cards can therefore simply group or filter
 * by a side's own deck, while anything counted for each battle must first keep only the left
 * records. Run simulates all pairings in parallel, waits for the full list and then prints length,
 * decks and cards from it. CompareBrains comes last and fights separate duels, because it needs
 * equal decks with different difficulties.
 */
using System.Linq;
using Gloamcraft.Battle;

namespace Gloamcraft.Benchmarks;

/// <summary>
/// Lets all decks of the practice opponents fight each other on both sides. Shows who wins, how long battles last, which cards
/// are played, and which bots leave their mana unused.
/// </summary>
internal static class DeckReport
{
    /// <summary>How many levels players are ahead of their cards after the first week.</summary>
    private const int Lead = 3;

    /// <summary>Any existing arena. It does not affect how bots play.</summary>
    private const int Arena = 3;

    /// <summary>How many seconds a bot can have full mana before it seems inactive.</summary>
    private const double LongWait = 15;

    /// <summary>
    /// CompareBrains refers to these by position, so they must stay in order from the weakest to
    /// the strongest.
    /// </summary>
    private static readonly BotDifficulty[] difficulties =
        [BotDifficulty.EasyDifficulty, BotDifficulty.RegularDifficulty, BotDifficulty.HardDifficulty];

    /// <summary>The result of a battle for one of its sides.</summary>
    private sealed record Fought(PracticeOpponent Deck, PracticeOpponent Other, int Level, bool IsLeft, Outcome Duel)
    {
        /// <summary>
        /// A duel without a winner counts as lost for both sides, so the shares of two rivals can
        /// add up to less than 100 percent.
        /// </summary>
        public bool Won => Duel.Winner == (IsLeft ? CreepOwner.LeftPlayer : CreepOwner.RightPlayer);
        public SideOfDuel Side => IsLeft ? Duel.Left : Duel.Right;
    }

    public static void Run(int count, int[] levels)
    {
        count = count > 0 ? count : 3;
        // These are the levels of the cards. Build raises the player's own level above them.
        levels = levels.Length > 0 ? levels : [4, 8, 16];
        var decks = ClientSettingsProvider.PracticeSettings!.practiceOpponents;
        // The pairs are ordered: three decks give six pairings for each level and number. A and B
        // thus meet with A on the left and again with A on the right, so an advantage of one side
        // does not favor either deck.
        var pairings = from left in decks
                       from right in decks
                       where left != right
                       from level in levels
                       from number in Enumerable.Range(1, count)
                       select (left, right, level, number);
        var all = pairings.InParallel(pair =>
        {
            var duel = Duel.Fight($"{Name(pair.left)}-{Name(pair.right)}-{pair.level}-{pair.number}",
                (PlayStyle.Bot, Build(pair.left, pair.level)), (PlayStyle.Bot, Build(pair.right, pair.level)));
            return new[]
            {
                new Fought(pair.left, pair.right, pair.level, true, duel),
                new Fought(pair.right, pair.left, pair.level, false, duel),
            };
        }).SelectMany(sides => sides).ToList();
        // Only left records are passed on, so that each battle counts once and the share of wins
        // is that of the left side.
        foreach (var level in levels)
            PrintLengths(level, all.FindAll(fought => fought.IsLeft && fought.Level == level));
        PrintDecks(decks, all);
        PrintCards(all);
        // Takes the middle level, which is 8 of the usual 4, 8 and 16. The doubled count is always
        // even, so the better brain plays equally often on each side.
        CompareBrains(decks, levels[levels.Length / 2], count * 2);
    }

    /// <summary>
    /// The result also becomes part of the duels' ids, and PrintDecks cuts it to four characters.
    /// It must therefore have at least four, as "Easy" just does, so the name of a deck type needs
    /// eight or more.
    /// </summary>
    private static string Name(PracticeOpponent deck) => deck.DeckType == MetaDeckType.UndefinedDeckType
        ? deck.Difficulty.ToString().Replace("Difficulty", "", StringComparison.Ordinal)
        : deck.DeckType.ToString()[..^4];

    private static BattleParticipantInfo Build(PracticeOpponent deck, int level)
    {
        var side = deck.Build(level, 0);
        side.userInfo!.arenaLevel = Arena;
        side.userInfo.level += Lead;
        return side;
    }

    /// <summary>
    /// Needs at least one battle, because the shortest and longest are read from the list even when
    /// it is empty.
    /// </summary>
    private static void PrintLengths(int level, List<Fought> battles)
    {
        var seconds = battles.Select(battle => battle.Duel.Seconds).Order().ToList();
        Console.WriteLine($"level {level,-2} {string.Join(" .. ", new[] { 0, .05, .5, .95, 1 }.Select(At))} s, "
            + $"{battles.Share(battle => battle.Duel.WasOvertime)} in overtime, left wins {battles.Share(battle => battle.Won)}");

        // Picks from the sorted times without interpolation, rounding the index down. With 60
        // battles, .05 gives 2.95 and so index 2, .5 gives index 29, and 1 gives the last index,
        // 59.
        string At(double share) => $"{seconds[(int)(share * (seconds.Count - 1))]:0}";
    }

    private static void PrintDecks(List<PracticeOpponent> decks, List<Fought> all)
    {
        Console.WriteLine($"\ndeck            wins cards | full bar: longest, over {LongWait} s |"
            + string.Concat(decks.Select(deck => $" {Name(deck)[..4]}")));
        // All decks fight equally often, so ordering by the number of wins is the same as ordering
        // by their share.
        foreach (var own in all.GroupBy(fought => fought.Deck).Select(group => group.ToList())
            .OrderByDescending(own => own.Count(fought => fought.Won)))
        {
            // The columns of rivals follow the order of the decks in the heading, not the order of
            // these rows. No deck fights itself, so its own column is computed from an empty list.
            Console.WriteLine($"{Name(own[0].Deck),-15} {own.Share(fought => fought.Won),4} "
                + $"{own.Average(fought => fought.Side.Played.Values.Sum()),5:0} | "
                + $"{own.Max(fought => fought.Side.LongestFull),16:0} s "
                + $"{own.Share(fought => fought.Side.LongestFull > LongWait),9} |"
                + string.Concat(decks.Select(other =>
                    $" {own.FindAll(fought => fought.Other == other).Share(fought => fought.Won),4}")));
        }
    }

    private static void PrintCards(List<Fought> all)
    {
        Console.WriteLine("\ncard                      wins, plays for each copy and battle; in each deck");
        foreach (var card in all.SelectMany(fought => fought.Deck.BotDeck).Select(card => card.Spell).Distinct().Order())
        {
            // If both decks contain the card, the battle is in here twice, once won and once lost.
            // Cards that many decks share are therefore drawn towards 50 percent.
            var holders = all.FindAll(fought => CopiesIn(fought.Deck, card) > 0);
            Console.WriteLine($"{card,-24} {holders.Share(fought => fought.Won),5} {PlaysOf(card, holders),6:0.00}    "
                + string.Join(", ", holders.GroupBy(fought => fought.Deck).Select(group =>
                    $"{Name(group.Key)} {PlaysOf(card, group):0.00}")));
        }
    }

    private static int CopiesIn(PracticeOpponent deck, SpellType spell) => deck.BotDeck.Count(card => card.Spell == spell);

    /// <summary>
    /// Each holder must have at least one copy, or this would divide by zero. Three plays of a card
    /// with two copies in the deck count as 1.5, and the cast keeps that fraction.
    /// </summary>
    private static double PlaysOf(SpellType card, IEnumerable<Fought> holders) =>
        holders.Average(fought => fought.Side.Played.GetValueOrDefault(card) / (double)CopiesIn(fought.Deck, card));

    /// <summary>Lets bots of different difficulty fight each other with the same deck.</summary>
    private static void CompareBrains(List<PracticeOpponent> decks, int level, int count)
    {
        Console.WriteLine("\nthe better brain wins, with the same deck on both sides");
        foreach (var (worse, better) in new[] { (0, 1), (1, 2), (0, 2) })
        {
            var won = decks.SelectMany(deck => Enumerable.Range(0, count).Select(number => (deck, number))).InParallel(pair =>
            {
                // The better brain starts on the left and changes sides with each number. The
                // comparison below then asks whether the side it sat on has won, so an undecided
                // duel counts against it.
                var isLeft = pair.number % 2 == 0;
                return Duel.Fight($"brains-{Name(pair.deck)}-{pair.number}", Side(isLeft ? better : worse),
                    Side(isLeft ? worse : better)).Winner == (isLeft ? CreepOwner.LeftPlayer : CreepOwner.RightPlayer);

                // Decks of an archetype always use the same brain, so remove the deck's type.
                (PlayStyle, BattleParticipantInfo) Side(int brain)
                {
                    var side = Build(pair.deck, level);
                    side.metaDeckType = MetaDeckType.UndefinedDeckType;
                    side.difficulty = difficulties[brain];
                    return (PlayStyle.Bot, side);
                }
            });
            Console.WriteLine($"{difficulties[better]} against {difficulties[worse]}: {won.Share(isWon => isWon)}");
        }
    }
}
