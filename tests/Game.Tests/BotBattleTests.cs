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
