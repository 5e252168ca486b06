using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Client;

namespace Gloamcraft.Game.Tests;

/// <summary>
/// Tests how bots rate cards with the game's own records. Without its record, a card would just never be played.
/// </summary>
[Collection(nameof(Serial))]
public sealed class CardScoringTests : IDisposable
{
    public CardScoringTests()
    {
        ClientProgram.RegisterContent();
        Platform.Content.Open();
        SettingsProvider.DefaultProvider.Clear();
        ClientSettingsProvider.Clear();
        // Turn off the bots, because the test casts the cards itself.
        ClientSettingsProvider.GeneralSettings!.WizardAIEnabled = false;
    }

    public void Dispose() => ClientSettingsProvider.GeneralSettings!.WizardAIEnabled = true;

    /// <summary>Once a second, each side plays the oldest card in its hand that its brain recommends.</summary>
    private static void PlayWhatIsGood(BattleSimulator simulator)
    {
        if (simulator.NumberOfTicksDone % 20 != 0)
            return;
        using var current = CurrentBattle.Enter(simulator);
        foreach (var player in new[] { simulator.LeftPlayer!, simulator.RightPlayer! })
        {
            var brain = new AIBrainV4(player, player.Data.AiBrain!);
            foreach (var card in player.CardsInHand.Cards.FindAll(card => !card.AlreadyScheduled))
            {
                var best = brain.ThinkAboutAll(card, true).DefaultIfEmpty().MaxBy(idea => idea.HowGoodItIs);
                if (best.HowGoodItIs <= NFloat.Zero)
                    continue;
                player.ScheduleSpellCasting(card, best.BestTarget);
                break;
            }
        }
    }

    [Fact]
    public void Bots_score_and_play_every_card_of_every_deck()
    {
        var decks = Enum.GetValues<MetaDeckType>();
        var battles = decks.SelectMany(
            deck => new[] { BotDifficulty.EasyDifficulty, BotDifficulty.RegularDifficulty, BotDifficulty.HardDifficulty }
                .Select(difficulty => new BotSide(deck, 8, difficulty)))
            .AsParallel().Select(side => BotBattle.Run("scores", side, side, PlayWhatIsGood)).ToList();
        Assert.Empty(battles.SelectMany(battle => battle.Errors).Distinct());
        var summary = new BattleSummary(battles);
        Assert.Empty(summary.NeverPlayed);
    }
}
