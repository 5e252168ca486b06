using System.Linq;

namespace Gloamcraft.Battle.Tests;

/// <summary>Tests cards that change the cost of other cards, and cards that every bot's deck contains.</summary>
public class DeckCardTests : IDisposable
{
    private readonly SpellMechanics mechanics = new();

    public DeckCardTests()
    {
        foreach (var unit in mechanics.Units.Values)
            unit.walkSpeed = 0;
    }

    public void Dispose() => mechanics.Dispose();

    private CardInfo Card(WizardPlayer player, SpellSettings record)
    {
        var card = new CardInfo(record, player);
        player.Deck.CardList.Add(card);
        return card;
    }

    [Fact]
    public void Preparation_makes_one_card_cheaper_but_never_another_preparation()
    {
        var player = mechanics.Simulator.LeftPlayer!;
        var record = mechanics.Add(
            SpellType.Preparation, new PreparationSpellSettings { targets = 0, manaCost = 2, ManaCostReduction = -4 }, 0);
        var cheapCard = Card(player, new LavaRiftSpellSettings { manaCost = 3 });
        var expensiveCard = Card(player, new LavaRiftSpellSettings { manaCost = 7 });
        var otherPreparation = Card(player, record);
        var cardOutsideDeck = new CardInfo(new LavaRiftSpellSettings { manaCost = 7 }, player);
        int[] Costs() => [cheapCard.ManaCost, expensiveCard.ManaCost, otherPreparation.ManaCost, cardOutsideDeck.ManaCost];

        Assert.Equal([3, 7, 2, 7], Costs());
        var spell = mechanics.Cast(SpellType.Preparation, 0);
        mechanics.Simulator.Run();
        Assert.Equal([0, 3, 2, 7], Costs());

        // A card on its way to the server reserves only its reduced cost.
        player.ScheduleAction(new SpellAction(new() { cardIndex = expensiveCard.Index }, player));
        Assert.Equal((3, 3), (player.ReservedMana, cheapCard.DisplayedManaCost));
        player.RemoveScheduledAction(expensiveCard);

        foreach (var paid in new[] { otherPreparation, cardOutsideDeck })
            mechanics.Battle.SignalActiveSpellsCardPayed(paid);
        Assert.True(spell.IsActive);
        mechanics.Battle.SignalActiveSpellsCardPayed(expensiveCard);
        mechanics.Simulator.Run();
        Assert.Equal([3, 7, 2, 7], Costs());
        Assert.Empty(player.CardModifiers);

        // A card that was cast before it doesn't use it up.
        player.ScheduleAction(new SpellAction(new() { cardIndex = cheapCard.Index }, player));
        player.ScheduleAction(new SpellAction(otherPreparation.CreateSpell(mechanics.At(0), null)!, otherPreparation, 0));
        Assert.Equal((3, 3), (cheapCard.DisplayedManaCost, expensiveCard.DisplayedManaCost));
    }

    [Fact]
    public void Bane_on_its_way_makes_only_later_cards_dearer()
    {
        mechanics.Add(UnitType.Bane, new BaneMinionSettings { ManaCostIncrement = 1, AttackSettings = new() });
        var player = mechanics.Simulator.LeftPlayer!;
        CardInfo Summoner(SpellType type, UnitType unit, int cost) => Card(
            player, mechanics.Add(type, new SpawnUnitSpellSettings { UnitType = unit, manaCost = cost, targets = 0 }, 0));
        CardInfo[] cards =
        [
            Summoner(SpellType.SpawnUnit_Warrior, UnitType.Melee, 3), Summoner(SpellType.SpawnUnit_Bane, UnitType.Bane, 4),
            Summoner(SpellType.SpawnUnit_Archer, UnitType.Ranged, 3),
        ];
        foreach (var card in cards[..2])
            player.ScheduleAction(new SpellAction(card.CreateSpell(mechanics.At(-5), null)!, card, 0));
        Assert.Equal([3, 4, 4], cards.Select(card => card.DisplayedManaCost));
    }

    [Fact]
    public void Rage_does_not_add_up_and_affects_only_units_that_attack()
    {
        mechanics.Add(
            SpellType.Spell_Rage,
            new RageSpellSettings { targets = SettingsTargets.YourOwn, MovementSpeedBuff = NFloat.Half }, 1);
        mechanics.Units[UnitType.Ranged].AttackSettings!.StrategyType = AttackStrategyType.DontAttack;
        mechanics.Units[UnitType.Melee].walkSpeed = 0.01f;
        Creep fighter = mechanics.Left(-5), idler = mechanics.Left(-5, UnitType.Ranged);
        var speed = fighter.WalkSpeed;
        var first = mechanics.Cast(SpellType.Spell_Rage, -5);
        mechanics.Cast(SpellType.Spell_Rage, -5);
        mechanics.Simulator.Run(2);
        Assert.DoesNotContain(idler, first.Targets);
        Assert.Equal(((NFloat)10, speed * 1.5f), (fighter.AttackDamage, fighter.WalkSpeed));
        mechanics.Simulator.Run(30);
        Assert.Equal((NFloat)5, fighter.AttackDamage);
    }

    [Theory]
    [InlineData(0, 2, 2, 2, "2")]
    [InlineData(1, 3, 2, 2, "card_info_one_or_other")]
    [InlineData(2, 3, 3, 2, "card_info_one_or_other")]
    [InlineData(3, 3, 3, 3, "3")]
    public void Number_of_drawn_cards_depends_on_the_cards_level_and_an_empty_hand(
        int level, int first, int second, int third, string told)
    {
        var player = mechanics.Simulator.LeftPlayer!;
        player.CardsInHand.CardLimit = 8;
        for (var i = 0; i < 14; i++)
            Card(player, new LavaRiftSpellSettings());
        DrawNextCardSpellSettings Record() => new()
        {
            SpellType = SpellType.Deck_DrawNextCard,
            AmountOfCards = 2,
            LevelsPerCard = 3,
            AmountForEmptyHand = 1,
            localizationPlaceholders = [SpellLocalizationPlaceholder.SpellSpecific],
        };
        mechanics.Add(SpellType.Deck_DrawNextCard, Record(), 0);
        var record = Record();
        record.durationSettings = new();
        record.LevelInfo = new LevelInfo(level);
        var bought = player.Deck.DrawNextCardSpellCard = Card(player, record);

        Assert.Equal([1, first, second, third], new[] { bought, null, null, null }.Select(card => Draw(card)).ToList());
        Assert.Equal(first + second, Draw(null, inOneTick: 2));
        Assert.Equal(told, record.GetLocalizedDescriptionUncached("{0}"));

        int Draw(CardInfo? card, int inOneTick = 1)
        {
            player.CardsInHand.Cards.Clear();
            using var current = CurrentBattle.Enter(mechanics.Simulator);
            for (var i = 0; i < inOneTick; i++)
            {
                var spell = record.CreateSpell()!;
                spell.Init(mechanics.Battle, default, CreepOwner.LeftPlayer, [], true);
                spell.Parent = card;
                mechanics.Battle.CastSpell(spell, default, CreepOwner.LeftPlayer, null);
            }
            mechanics.Simulator.Run();
            return player.CardsInHand.Cards.Count;
        }
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(18, 1)]
    [InlineData(22, 0)]
    public void Resurrection_returns_recently_dead_units_to_their_lane_once(int ticksLater, int expected)
    {
        mechanics.Add(SpellType.Resurrection, new ResurrectionSpellSettings
        {
            targets = SettingsTargets.YourOwn,
            DeadTime = 1,
            HealthAfterRevival = 15,
        }, 1);
        Creep own = mechanics.Left(3, lane: 1), enemy = mechanics.Right(3, lane: 1), illusion = mechanics.Left(3, lane: 1);
        illusion.IsIllusion = true;
        foreach (var creep in new[] { own, enemy, illusion })
            creep.Kill(null);
        mechanics.Simulator.Run(1 + ticksLater);
        var spell = mechanics.Cast(SpellType.Resurrection, 0);
        mechanics.Cast(SpellType.Resurrection, 0);
        mechanics.Simulator.Run();
        var units = mechanics.Battle.AllCreeps.Where(creep => creep is not WizardCreep).ToList();
        Assert.Equal(expected, units.Count);
        if (expected == 0)
            return;
        Assert.Same(units[0], spell.SpawnedCreep);
        Assert.Equal((own.Lane, (NFloat)15, UnitType.Melee), (units[0].Lane, units[0].CurrentHealth, units[0].Type));
        Assert.Equal(mechanics.Battle.LeftPlayerWizardCreep!.Position.x, units[0].Position.x);
    }

    [Fact]
    public void Unit_that_dies_in_the_tick_of_a_resurrection_waits_for_the_next_one()
    {
        mechanics.Add(SpellType.Resurrection, new ResurrectionSpellSettings { targets = SettingsTargets.YourOwn }, 1);
        var creep = mechanics.Left(3);
        creep.Kill(null);
        Assert.False(Resurrect());
        Assert.True(Resurrect());

        bool Resurrect()
        {
            var spell = mechanics.Cast(SpellType.Resurrection, 0);
            mechanics.Simulator.Run();
            return spell.HasSpawnedCreep;
        }
    }
}
