using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;
using Gloamcraft.Server;
using Gloamcraft.Server.Tests;

namespace Gloamcraft.Benchmarks;

/// <summary>
/// A player who has just reached a level: a deck such as a person would choose, opponents chosen by the server, and the live
/// event of that day.
/// </summary>
internal sealed record Stage(int Level, BattleParticipantInfo Deck, List<BattleParticipantInfo> Opponents, EventOffer Event);

/// <summary>The rewards of a live event, and the opponents after each number of wins.</summary>
internal sealed record EventOffer(Protocol.LiveEventSettings Settings, List<List<BattleParticipantInfo>> Opponents);

/// <summary>Simulates players who collect their cards at the real server. The days pass without waiting.</summary>
internal static class Career
{
    private const int OpponentsMet = 60, OpponentsAtEachWin = 6, MostDays = 120, MostSpells = 4;

    public static List<Stage> Play(int seed, IEnumerable<int> levels)
    {
        using var world = Regular.NewWorld(seed);
        var regular = new Regular(world);
        regular.Learn();
        // The first opponent after the tutorials is deliberately easy, so the report is about the following ones.
        regular.Player.Change(player => regular.Match(player, true));
        var stages = new List<Stage>();
        foreach (var level in levels)
        {
            for (var day = 0; regular.Player.State.userInfo!.level < level && day < MostDays; day++)
                regular.PlayDay();
            stages.Add(regular.Player.Read(player => Look(player, level, new Random(seed + level))));
        }
        return stages;
    }

    private static Stage Look(Player player, int level, Random random)
    {
        var own = BattleSetup.Participant(player.Transaction.Server, player, default);
        own.wizard!.cards.Clear();
        own.wizard.cards.AddRange(Choose(player, random));
        var opponents = Enumerable.Range(0, OpponentsMet).Select(_ => Opponents.For(player, own.wizard)).ToList();
        return new Stage(level, own, opponents, LookAtEvent(player, own.wizard));
    }

    private static EventOffer LookAtEvent(Player player, UserWizardInfo deck)
    {
        // The server derives a bot's deck from the player's saved one, and this player has never saved any.
        player.Info.activeWizard = deck;
        var run = player.State.liveEventState!;
        run.isActive = true;
        var opponents = Enumerable.Range(0, run.settings!.maxProgress).Select(wins =>
        {
            run.currentProgress = wins;
            return Enumerable.Range(0, OpponentsAtEachWin)
                .Select(_ => UnplayedBattle.Arrange(player, BattleType.LiveEventBattle).rightPlayer!).ToList();
        }).ToList();
        LiveEvents.Replace(player, run.settings);
        return new EventOffer(run.settings, opponents);
    }

    /// <summary>
    /// Chooses mostly the strongest cards, with a little randomness: a few spells, and each card as often as allowed, but at most
    /// twice if possible.
    /// </summary>
    public static IEnumerable<UserCardInfo> Choose(Player player, Random random)
    {
        var ranked = player.State.cards.Select(card => (card, spell: new SpellDefinition(card)))
            .OrderByDescending(pair => pair.card.level + RarityUtil.NormalizedStrengthLevel(pair.spell.Rarity)
                + random.NextDouble() * 1.5).ToList();
        var deck = new List<(UserCardInfo Card, bool IsSpell)>();
        for (var copies = 1; copies <= 4; copies++)
        {
            foreach (var (card, spell) in ranked)
            {
                var isSpell = spell.SpellSettings!.IsSpell;
                var wished = deck.Select(chosen => chosen.Card.spellType).Append(card.spellType).ToList();
                if (deck.Count(chosen => chosen.Card == card) < copies && wished.Count <= 14
                    && !(isSpell && deck.Count(chosen => chosen.IsSpell) >= MostSpells)
                    && (copies > 1 || deck.Count(chosen => chosen.Card == card) == 0 && deck.Count < 9)
                    && SaveDeck.KeepsLimits(player, wished, []))
                {
                    deck.Add((card, isSpell));
                }
            }
        }
        return deck.Select(chosen => chosen.Card);
    }
}
