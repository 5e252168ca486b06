/*
 * Plays many careers up to each level and prints one line for each level, with results from
 * several series of duels. Wins runs a series between two sides that are chosen by number, and is
 * used against the server's bots and to weigh extra card levels against skill. A separate series
 * between equally skilled players supplies the length of battles, the advantage of the left side
 * and the data for WinChance. In all series, the number modulo Players selects the player, and the
 * number divided by Players counts the rounds through all of them.
 */
using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Benchmarks;

/// <summary>
/// Shows how players of different skill do against the server's bots and each other, as their cards get better.
/// </summary>
internal static class PlayersReport
{
    /// <summary>With 48 players, the results varied by three percent because their cards differ.</summary>
    private const int Players = 240;

    private static readonly int[] usualLevels = [3, 6, 10];

    public static void Run(int count, int[] levels)
    {
        count = count > 0 ? count : 100;
        levels = levels.Length > 0 ? levels : usualLevels;
        // A career continues from one level to the next, so the levels should be given in
        // ascending order.
        var careers = Enumerable.Range(1, Players).InParallel(seed => Career.Play(seed, levels));
        Console.WriteLine("level arena trophies cards, bots' |  careless  sensible    rusher     pupil | "
            + "level up: same deck, any | careless +2 | left | length overtime turned | hopeless");
        for (var i = 0; i < levels.Length; i++)
            Print(careers.ConvertAll(career => career[i]), count);
    }

    private static void Print(List<Stage> stages, int count)
    {
        var level = stages[0].Level;
        // Own and Bot select the same player for a number, so a deck meets only opponents that the
        // server chose for its owner. Each further round takes the next of these opponents.
        BattleParticipantInfo Own(int number) => stages[number % Players].Deck;
        // The distance to the other player is between 1 and Players - 1, so nobody meets their own
        // deck, and it grows with each round to bring new pairs. Number 245 belongs to player 5 in
        // round 1, so the distance is 2 and the rival is player 7.
        BattleParticipantInfo Another(int number) =>
            stages[(number + 1 + number / Players % (Players - 1)) % Players].Deck;
        (PlayStyle, BattleParticipantInfo) Bot(int number) =>
            (PlayStyle.Bot, stages[number % Players].Opponents[number / Players % stages[0].Opponents.Count]);
        // The order of the styles must match the heading, because the results are printed by
        // index.
        var againstBots = new[] { PlayStyle.Careless, PlayStyle.Sensible, PlayStyle.Rusher, PlayStyle.Pupil }.Select(style =>
            Wins(count, $"{style}-{level}", number => (style, Own(number)), Bot).ShareWithError()).ToList();
        var sameDeck = Wins(
            count, "up", number => (PlayStyle.Sensible, Raise(Own(number), 1)), number => (PlayStyle.Sensible, Own(number)));
        var anyDeck = Wins(
            count, "any", number => (PlayStyle.Sensible, Raise(Own(number), 1)), number => (PlayStyle.Sensible, Another(number)));
        // Tests whether two more levels on each card make up for careless play against the same
        // deck.
        var levelsForSkill = Wins(
            count, "skill", number => (PlayStyle.Careless, Raise(Own(number), 2)), number => (PlayStyle.Sensible, Own(number)));
        // The sides stay fixed here, so the share won by the left shows what that side is worth.
        // Undecided duels are dropped, and at least one must remain, because the share in overtime
        // is divided by their number.
        var equal = Enumerable.Range(0, count * 3)
            .InParallel(number => Duel.Fight(
                $"equal-{number}", (PlayStyle.Sensible, Own(number)), (PlayStyle.Sensible, Another(number))))
            .FindAll(duel => duel.Winner != CreepOwner.UndefinedCreepOwner);
        var chance = new WinChance(equal);
        var late = equal.FindAll(duel => duel.WasOvertime);
        // The share in overtime is a division of integers and is rounded down: 25 of 299 duels
        // print as 8%.
        Console.WriteLine(
            $"{level,5} {stages.Average(stage => stage.Deck.userInfo!.arenaLevel),5:0.0} "
            + $"{stages.Average(stage => stage.Deck.userInfo!.rating),8:0} "
            + $"{stages.Average(stage => StrengthOf(stage.Deck)),5:0.0} "
            + $"{stages.Average(stage => stage.Opponents.Average(StrengthOf)),5:0.0} | "
            + $"{againstBots[0],9} {againstBots[1],9} {againstBots[2],9} {againstBots[3],9} | "
            + $"{sameDeck.ShareWithError(),10} {anyDeck.ShareWithError(),13} | "
            + $"{levelsForSkill.Share(won => won),11} | {equal.Share(duel => duel.LeftWon),4} | "
            + $"{equal.Select(duel => duel.Seconds).Median(),4:0} s "
            + $"{late.Count * 100 / equal.Count,7}% {late.Share(duel => chance.IsTurnedAfter(duel, BalanceReport.Overtime)),6} | "
            + $"{equal.Select(chance.HopelessSeconds).Median(),6:0} s");
    }

    /// <summary>
    /// Returns for each duel whether the first side won. The sides change places, because left and right are not quite equal.
    /// </summary>
    private static List<bool> Wins(int count, string name,
        Func<int, (PlayStyle, BattleParticipantInfo)> first, Func<int, (PlayStyle, BattleParticipantInfo)> second) =>
        Enumerable.Range(0, count).InParallel(number =>
        {
            var own = first(number);
            var other = second(number);
            // Sides change after a whole round, not with each number. As Players is even, each
            // player would otherwise keep the same side in all rounds.
            var isLeft = number / Players % 2 == 0;
            return Duel.Fight($"{name}-{number}", isLeft ? own : other, isLeft ? other : own).Winner
                == (isLeft ? CreepOwner.LeftPlayer : CreepOwner.RightPlayer);
        });

    /// <summary>The average strength of the deck, as the level of a common card.</summary>
    private static double StrengthOf(BattleParticipantInfo side) => side.wizard!.cards.Select(card => new SpellDefinition(card))
        .Average(card => card.Level + RarityUtil.NormalizedStrengthLevel(card.Rarity) + card.SubLevel / 6.0);

    private static BattleParticipantInfo Raise(BattleParticipantInfo side, int levels)
    {
        // The deck belongs to a stage that other duels read, also in parallel. Without the copy,
        // the levels would add up with each call and change the other columns.
        var raised = (BattleParticipantInfo)new Serializer().DeepClone(side);
        raised.wizard!.cards.ForEach(card => card.level += levels);
        return raised;
    }
}
