using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Client;

namespace Gloamcraft.Game.Tests;

/// <summary>Tests whole battles between bots, with the game's own records and decks.</summary>
[Collection(nameof(Serial))]
public class BotBattleTests
{
    private static readonly BotDifficulty[] difficulties =
        [BotDifficulty.EasyDifficulty, BotDifficulty.RegularDifficulty, BotDifficulty.HardDifficulty];

    public BotBattleTests()
    {
        ClientProgram.RegisterContent();
        Platform.Content.Open();
        SettingsProvider.DefaultProvider.Clear();
        ClientSettingsProvider.Clear();
    }

    [Fact]
    public void Division_by_zero_in_scoring_a_heal_is_handled_without_an_error()
    {
        var hasDivided = false;
        AppDomain.CurrentDomain.FirstChanceException += (_, thrown) => hasDivided |= thrown.Exception is DivideByZeroException;
        // The error is rare. Battle 1147 is known to cause it. If the records change, another battle may do so.
        for (var number = 1147; number < 4000 && !hasDivided; number++)
        {
            var battle = BotBattle.Run(
                $"auditbs-{number}", new BotSide(MetaDeckType.BloodStalkerDeck, 8, null),
                new BotSide(MetaDeckType.AbominationDeck, 8, null));
            Assert.Empty(battle.Errors);
        }
        Assert.True(hasDivided);
    }

    /// <summary>Each deck fights the next one, so that it plays on both sides.</summary>
    [Fact]
    public void Bots_with_every_deck_finish_battles_play_all_cards_and_are_deterministic()
    {
        var sides = Enum.GetValues<MetaDeckType>().Skip(1).Select(deck => new BotSide(deck, 8, null))
            .Concat(difficulties.Select(difficulty => new BotSide(0, 8, difficulty))).ToList();
        List<BotBattleResult> Play() =>
            sides.Zip(sides.Skip(1).Append(sides[0])).SelectMany(pair => "ab".Select(id => (pair, id))).ToList()
                .AsParallel().AsOrdered().Select(battle =>
                    BotBattle.Run("test " + battle.id, battle.pair.First, battle.pair.Second)).ToList();

        var battles = Play();
        Assert.Empty(battles.SelectMany(battle => battle.Errors).Distinct());
        Assert.All(battles, battle => Assert.InRange(battle.Seconds, 50, 400));
        Assert.Empty(new BattleSummary(battles).NeverPlayed);
        Assert.Equal(battles.Select(battle => battle.Hash), Play().Select(battle => battle.Hash));
    }
}
