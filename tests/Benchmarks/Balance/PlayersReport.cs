using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Benchmarks;

/// <summary>How people of different kinds fare against the server's bots and each other, as their cards grow.</summary>
internal static class PlayersReport
{
    private const int Players = 24;

    private static readonly int[] usualLevels = [3, 6, 10];

    public static void Run(int count, int[] levels)
    {
        count = count > 0 ? count : 100;
        levels = levels.Length > 0 ? levels : usualLevels;
        var careers = Enumerable.Range(1, Players).InParallel(seed => Career.Play(seed, levels));
        Console.WriteLine("level arena trophies cards, bots' | careless sensible | level up: same deck, any | "
            + "careless +2 | length overtime turned | hopeless");
        for (var i = 0; i < levels.Length; i++)
            Print(careers.ConvertAll(career => career[i]), count);
    }

    private static void Print(List<Stage> stages, int count)
    {
        var level = stages[0].Level;
        var careless = AgainstBots(stages, Mind.Careless, count);
        var sensible = AgainstBots(stages, Mind.Sensible, count);
        var sameDeck = Fight(count, "up", number => (Mind.Sensible, Raise(stages[number % Players].Deck, 1)),
            number => (Mind.Sensible, stages[number % Players].Deck));
        var anyDeck = Fight(count, "any", number => (Mind.Sensible, Raise(stages[number % Players].Deck, 1)),
            number => (Mind.Sensible, stages[(number + 1 + number / Players % (Players - 1)) % Players].Deck));
        var levelsForSkill = Fight(count, "skill", number => (Mind.Careless, Raise(stages[number % Players].Deck, 2)),
            number => (Mind.Sensible, stages[number % Players].Deck));
        var equal = Fight(count * 3, "equal", number => (Mind.Sensible, stages[number % Players].Deck),
            number => (Mind.Sensible, stages[(number + 1 + number / Players % (Players - 1)) % Players].Deck));
        var hope = new Hope(equal);
        var late = equal.FindAll(duel => duel.WasOvertime);
        Console.WriteLine(
            $"{level,5} {stages.Average(stage => stage.Deck.userInfo!.arenaLevel),5:0.0} "
            + $"{stages.Average(stage => stage.Deck.userInfo!.rating),8:0} "
            + $"{stages.Average(stage => StrengthOf(stage.Deck)),5:0.0} "
            + $"{stages.Average(stage => stage.Opponents.Average(StrengthOf)),5:0.0} | "
            + $"{careless.Share(won => won),8} {sensible.Share(won => won),8} | "
            + $"{sameDeck.Share(duel => duel.LeftWon),10} {anyDeck.Share(duel => duel.LeftWon),13} | "
            + $"{levelsForSkill.Share(duel => duel.LeftWon),11} | {equal.Select(duel => duel.Seconds).Median(),4:0} s "
            + $"{late.Count * 100 / equal.Count,7}% {late.Share(duel => hope.IsTurnedAfter(duel, BalanceReport.Overtime)),6} | "
            + $"{equal.Select(hope.HopelessSeconds).Median(),6:0} s");
    }

    /// <summary>In turn on both sides, for the sides are not quite alike.</summary>
    private static List<bool> AgainstBots(List<Stage> stages, Mind mind, int count) =>
        Enumerable.Range(0, count).InParallel(number =>
        {
            var stage = stages[number % Players];
            var (own, bot) = ((mind, stage.Deck), (Mind.Bot, stage.Opponents[number / Players % stage.Opponents.Count]));
            var isLeft = number / Players % 2 == 0;
            return Duel.Fight($"{mind}-{stage.Level}-{number}", isLeft ? own : bot, isLeft ? bot : own).Winner
                == (isLeft ? CreepOwner.LeftPlayer : CreepOwner.RightPlayer);
        });

    private static List<Outcome> Fight(
        int count, string name, Func<int, (Mind, BattleParticipantInfo)> left, Func<int, (Mind, BattleParticipantInfo)> right) =>
        Enumerable.Range(0, count).InParallel(number => Duel.Fight($"{name}-{number}", left(number), right(number)))
            .FindAll(duel => duel.Winner != CreepOwner.UndefinedCreepOwner);

    /// <summary>The level of a common card that is as good as the deck's average.</summary>
    private static double StrengthOf(BattleParticipantInfo side) => side.wizard!.cards.Select(card => new SpellDefinition(card))
        .Average(card => card.Level + RarityUtil.NormalizedStrengthLevel(card.Rarity) + card.SubLevel / 6.0);

    private static BattleParticipantInfo Raise(BattleParticipantInfo side, int levels)
    {
        var raised = (BattleParticipantInfo)new Serializer().DeepClone(side);
        raised.wizard!.cards.ForEach(card => card.level += levels);
        return raised;
    }
}
