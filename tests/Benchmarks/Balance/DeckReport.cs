using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Game;

namespace Gloamcraft.Benchmarks;

/// <summary>
/// Every practice deck against every other, on both sides: how long it takes, who wins, which cards are played.
/// </summary>
internal static class DeckReport
{
    private const double Overtime = 240;

    /// <summary>From the first week on, a player's level is so far ahead of the cards in the deck.</summary>
    private const int Lead = 3;

    private sealed record Deck(string Name, MetaDeckType Type, BotDifficulty? Difficulty);

    private sealed record Duel(Deck Left, Deck Right, int Level, BotBattleResult Result)
    {
        public bool Won(Deck deck) => Result.Winner == (deck == Left ? CreepOwner.LeftPlayer : CreepOwner.RightPlayer);
        public int Plays(Deck deck, SpellType card) => Cards(deck).GetValueOrDefault(card);
        public CardCounts Cards(Deck deck) => deck == Left ? Result.Left : Result.Right;
    }

    public static void Run(int count, int[] levels)
    {
        count = count > 0 ? count : 3;
        levels = levels.Length > 0 ? levels : [4, 8, 16];
        var decks = Enum.GetValues<MetaDeckType>().Where(type => type != 0).Select(type =>
            new Deck(type.ToString()[..^4], type, null))
            .Concat(new[] { BotDifficulty.EasyDifficulty, BotDifficulty.RegularDifficulty, BotDifficulty.HardDifficulty }
                .Select(difficulty => new Deck(difficulty.ToString()[..^10], 0, difficulty))).ToList();
        var pairings = from left in decks
                       from right in decks
                       where left != right
                       from level in levels
                       from number in Enumerable.Range(1, count)
                       select (left, right, level, number);
        var duels = pairings.ToList().AsParallel().Select(pair => new Duel(pair.left, pair.right, pair.level, BotBattle.Run(
            $"{pair.left.Name}-{pair.right.Name}-{pair.level}-{pair.number}",
            new BotSide(pair.left.Type, pair.level, pair.left.Difficulty) { WizardLead = Lead },
            new BotSide(pair.right.Type, pair.level, pair.right.Difficulty) { WizardLead = Lead }))).ToList();
        Print(duels, decks, levels);
        CompareBrains(decks, count * 2);
        CompareCards(decks, count * 1000);
    }

    /// <summary>The same decks on both sides, with different brains.</summary>
    private static void CompareBrains(List<Deck> decks, int count)
    {
        Console.WriteLine("\nthe better brain wins, with the same deck on both sides");
        var brains = new[] { BotDifficulty.EasyDifficulty, BotDifficulty.RegularDifficulty, BotDifficulty.HardDifficulty };
        foreach (var (worse, better) in new[] { (0, 1), (1, 2), (0, 2) })
        {
            var battles = (from deck in decks from number in Enumerable.Range(0, count * 2) select (deck, number)).ToList()
                .AsParallel().Select(pair =>
            {
                var sides = new[] { worse, better }.Select(brain =>
                    new BotSide(pair.deck.Type, 8, brains[brain]) { Cards = CardsOf(pair.deck), WizardLead = Lead }).ToList();
                var onLeft = pair.number % 2 == 0;
                var result =
                    BotBattle.Run($"brains-{pair.deck.Name}-{pair.number}", sides[onLeft ? 1 : 0], sides[onLeft ? 0 : 1]);
                return (pair.deck, won: result.Winner == (onLeft ? CreepOwner.LeftPlayer : CreepOwner.RightPlayer));
            }).ToList();
            Console.WriteLine(
                $"{brains[better].ToString()[..^10],8} against {brains[worse].ToString()[..^10],-8} "
                + $"{Share(battles, battle => battle.won),4} |"
                + string.Concat(
                    decks.Select(deck =>
                        $" {deck.Name[..4]} {Share(battles.Where(battle => battle.deck == deck), battle => battle.won)}")));
        }
    }

    private static List<SpellType> CardsOf(Deck deck) => ClientSettingsProvider.PracticeSettings!.practiceOpponents
        .First(opponent => opponent.DeckType == deck.Type && (deck.Difficulty == null || opponent.Difficulty == deck.Difficulty))
        .BotDeck.ConvertAll(card => card.Spell);

    /// <summary>Random decks out of the cards of all others, played by the tree for any deck: what each card is worth.</summary>
    private static void CompareCards(List<Deck> decks, int count)
    {
        var pool = decks.SelectMany(CardsOf).Distinct().Order().ToList();
        List<SpellType> Draw(Random random)
        {
            var cards = new List<SpellType>();
            while (cards.Count < 14)
            {
                var card = pool[random.Next(pool.Count)];
                var most = 4 - (int)SpellTypeUtil.SpellSettings(card)!.Rarity + (int)CardRarity.Common;
                if (cards.Count(other => other == card) < most)
                    cards.Add(card);
            }
            return cards;
        }
        BotSide Side(int seed) => new(0, 8, BotDifficulty.HardDifficulty) { Cards = Draw(new Random(seed)), WizardLead = Lead };
        var sides = Enumerable.Range(0, count).ToList().AsParallel().SelectMany(number =>
        {
            var (left, right) = (Side(number * 2), Side(number * 2 + 1));
            var result = BotBattle.Run("random-" + number, left, right);
            return new[] { (left.Cards, Won: result.Winner == CreepOwner.LeftPlayer, Played: result.Left, result.Seconds),
                (right.Cards, Won: result.Winner == CreepOwner.RightPlayer, Played: result.Right, result.Seconds) };
        }).ToList();
        var seconds = sides.Select(side => side.Seconds).Order().ToList();
        Console.WriteLine(
            $"\n{count} battles with random decks: {seconds[seconds.Count / 20]:0} .. "
            + $"{seconds[seconds.Count / 2]:0} .. {seconds[seconds.Count * 19 / 20]:0} s; "
            + "each card's decks win, plays for each copy and battle");
        var worth = pool.Select(card => (card, with: sides.FindAll(side => side.Cards!.Contains(card))))
            .Select(pair => (pair.card,
            wins: pair.with.Count(side => side.Won) * 100.0 / pair.with.Count,
            plays: pair.with.Sum(side => side.Played.GetValueOrDefault(pair.card))
                / (double)pair.with.Sum(side => side.Cards!.Count(card => card == pair.card))));
        foreach (var row in worth.OrderByDescending(card => card.wins).Chunk(4))
            Console.WriteLine(string.Concat(row.Select(card => $"{card.card,-26} {card.wins,3:0}% {card.plays,4:0.0}    ")));
    }

    private static void Print(List<Duel> duels, List<Deck> decks, int[] levels)
    {
        foreach (var level in levels.Append(0))
        {
            var seconds =
                duels.Where(duel => level == 0 || duel.Level == level).Select(duel => duel.Result.Seconds).Order().ToList();
            double At(double share) => seconds[(int)(share * (seconds.Count - 1))];
            Console.WriteLine(
                $"{(level == 0 ? "all levels" : "level " + level),-10} "
                + $"{At(0):0} .. {At(.05):0} .. {At(.5):0} .. {At(.95):0} .. {At(1):0} s, "
                + $"{Share(seconds, s => s is >= 180 and <= 300)} of 3 to 5 minutes, "
                + $"{Share(seconds, s => s > Overtime)} in overtime");
        }
        Console.WriteLine($"left wins {Share(duels, duel => duel.Result.Winner == CreepOwner.LeftPlayer)}, "
            + $"{duels.Average(duel => (duel.Result.Left.Total + duel.Result.Right.Total) / 2.0):0.0} cards a side");

        Console.WriteLine(
            "\ndeck            wins  left right cards |" + string.Concat(decks.Select(deck => $" {deck.Name[..4]}")));
        foreach (var deck in decks.OrderByDescending(deck =>
            duels.Count(duel => duel.Won(deck) && (duel.Left == deck || duel.Right == deck))))
        {
            var own = duels.Where(duel => duel.Left == deck || duel.Right == deck).ToList();
            Console.WriteLine(
                $"{deck.Name,-15} {Share(own, duel => duel.Won(deck)),4}  "
                + $"{Share(own.Where(duel => duel.Left == deck), duel => duel.Won(deck)),4}"
                + $"  {Share(own.Where(duel => duel.Right == deck), duel => duel.Won(deck)),4}  "
                + $"{own.Average(duel => duel.Cards(deck).Total),4:0} |"
                + string.Concat(decks.Select(other => other == deck ? "    -"
                    : $" {Share(own.Where(duel => duel.Left == other || duel.Right == other), duel => duel.Won(deck)),4}")));
        }

        Console.WriteLine("\ncard                       decks win  plays a battle; plays in each deck");
        var cards =
            decks.SelectMany(deck => duels.Where(duel => duel.Left == deck).SelectMany(duel => duel.Result.Left.Keys)).Distinct();
        foreach (var card in cards.OrderBy(card => card.ToString()))
        {
            var holders =
                decks.Where(deck => duels.Exists(duel => duel.Left == deck && duel.Result.Left.ContainsKey(card))).ToList();
            var sides = holders.SelectMany(deck =>
                duels.Where(duel => duel.Left == deck || duel.Right == deck).Select(duel => (deck, duel))).ToList();
            Console.WriteLine(
                $"{card,-28} {Share(sides, side => side.duel.Won(side.deck)),5} "
                + $"{sides.Average(side => side.duel.Plays(side.deck, card)),8:0.00}    "
                + string.Join(", ", holders.Select(deck => $"{deck.Name} {PlaysIn(deck):0.00}")));

            double PlaysIn(Deck deck) => sides.Where(side => side.deck == deck).Average(side => side.duel.Plays(deck, card));
        }
        foreach (var error in new BattleSummary(duels.ConvertAll(duel => duel.Result)).Errors)
            Console.WriteLine("ERROR " + error);
    }

    private static string Share<T>(IEnumerable<T> all, Func<T, bool> holds) =>
        all.Count() is var count && count == 0 ? "-" : $"{100.0 * all.Count(holds) / count:0}%";
}
