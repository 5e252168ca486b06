/*
 * Runs the whole behaviour tree of a deck type, in one test for a single decision and in the other
 * through battles of 900 ticks. For a decision, the right player is the bot: the battle is built,
 * units are placed, the simulation runs, and then mana and hand are set before the tree is
 * executed. Listen collects the cards that are played in casts, which both tests compare as text.
 * Place, Unit and Record turn the short words of the tables into units and spells.
 */
using System.Linq;

namespace Gloamcraft.Battle.Tests;

/// <summary>Tests what the behaviour tree for each type of deck does in one decision, and in whole battles.</summary>
public sealed class BotTreeTests : IDisposable
{
    private readonly SpellMechanics mechanics = new();
    private readonly List<string> casts = new();

    public void Dispose() => mechanics.Dispose();

    /// <summary>
    /// The number after a card is its cost. The number after a slash is a unit's lane. A star marks a badly wounded unit.
    /// </summary>
    public static TheoryData<string, MetaDeckType, int, int, string, string, string> Thoughts => new()
    {
        {
            "Orvessa waits for the next mana while the enemy is short of it", MetaDeckType.ReaperRushDeck, 5, 5, "Orvessa5",
            "Wraith/0", "queued Orvessa"
        },
        {
            "she follows a Wraith that fights at once", MetaDeckType.ReaperRushDeck, 5, 5, "Orvessa5",
            "Wraith/0 -Melee/0", "Orvessa"
        },
        { "no Wraith before the army", MetaDeckType.ReaperRushDeck, 6, 6, "Wraith6 Warrior3", "", "Warrior" },
        { "a Wraith behind it", MetaDeckType.ReaperRushDeck, 6, 6, "Wraith6 Warrior3", "Melee/-1", "Wraith/-1" },
        { "saving for a second Bane", MetaDeckType.CorruptorRushDeck, 3, 5, "Bane5 Warrior3", "Bane/0", "" },
        { "a Bane that is too far", MetaDeckType.CorruptorRushDeck, 3, 12, "Bane9 Warrior3", "Bane/0", "Warrior" },
        { "a Bane before cheap units", MetaDeckType.CorruptorRushDeck, 5, 5, "Warrior3 Bane5", "Melee/1", "Bane/1" },
        { "saving for the Warlord", MetaDeckType.MagicDeck, 6, 12, "UndeadWarlord10 Warrior3", "", "" },
        { "the Warlord is too far", MetaDeckType.MagicDeck, 5, 12, "UndeadWarlord10 Warrior3", "", "Warrior" },
        { "a tank for the Catapult", MetaDeckType.CatapultDeck, 6, 6, "Catapult7 Warrior3 Druid5", "", "Druid" },
        { "the Catapult behind its tank", MetaDeckType.CatapultDeck, 7, 7, "Catapult7 Warrior3 Druid5", "Brute/1", "Catapult/1" },
        {
            "a goblin behind its tank", MetaDeckType.SiegeGoblinDeck, 4, 4, "Warrior3 SiegeGoblin4", "Treant/-1", "SiegeGoblin/-1"
        },
        { "a witch needs more mana", MetaDeckType.FireWitchDeck, 4, 4, "FireWitch3 Warrior3 Brute4", "Treant/-1", "Brute" },
        {
            "another witch on another lane", MetaDeckType.FireWitchDeck, 5, 5, "Warrior3 FireWitch5",
            "FireWitch/-1 Melee/1", "FireWitch/1"
        },
        { "saving for the Abomination", MetaDeckType.AbominationDeck, 5, 12, "Abomination9 Warrior3", "", "" },
        { "the Abomination is too far", MetaDeckType.AbominationDeck, 4, 12, "Abomination9 Warrior3", "", "Warrior" },
        {
            "Preparation for what is too dear", MetaDeckType.DoubleManaDeck, 3, 6, "Warrior3 Preparation2 Highlander8", "",
            "Preparation/0"
        },
        { "Preparation for nothing", MetaDeckType.DoubleManaDeck, 3, 8, "Warrior3 Preparation2 Highlander8", "", "Warrior" },
        {
            "the tank goes first", MetaDeckType.HeadHuntressDeck, 7, 7, "ArcherLeader6 StoneElemental7", "Melee/1",
            "StoneElemental/1"
        },
        {
            "then the Huntress", MetaDeckType.HeadHuntressDeck, 7, 7, "Druid5 Warrior3 ArcherLeader6", "StoneElemental/1",
            "ArcherLeader/1"
        },
        {
            "healing who needs it", MetaDeckType.BloodStalkerDeck, 5, 5, "Warrior3 HealingWave3", "Vampir/-1 Highlander*/1",
            "HealingWave/1"
        },
        { "an empty hand", MetaDeckType.StrongholdDeck, 5, 5, "", "", "Deck_DrawNextCard/0" },
        { "Arrows to spare", MetaDeckType.StrongholdDeck, 2, 5, "Arrows3 Arrows3 Arrows3", "", "Deck_RecycleBin/0" },
        { "any deck", MetaDeckType.UndefinedDeckType, 3, 5, "Warrior3", "", "Warrior" },
    };

    /// <summary>
    /// Mana and cap decide whether the bot saves. With a cap of 12 it waits for a Warlord of 10 at
    /// 6 mana but plays the Warrior at 5, and waits for an Abomination of 9 at 5 but not at 4.
    /// Preparation is cast for a Highlander of 8 under a cap of 6, and not under a cap of 8.
    /// </summary>
    [Theory]
    [MemberData(nameof(Thoughts))]
    public void Behaviour_tree_of_each_deck_type_has_its_preferred_moves(
        string what, MetaDeckType deck, int mana, int cap, string hand, string units, string expected)
    {
        var simulator = Battle(Player(WizardPlayerType.Test, deck), Player(WizardPlayerType.Test, deck));
        var bot = simulator.RightPlayer!;
        bot.ManaTimer.MaxMana = cap;
        foreach (var unit in units.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            Place(simulator, unit);
        simulator.Run();
        // Set after the run, which could otherwise add mana to the exact amount that the case
        // needs.
        bot.Mana = mana;
        foreach (var card in hand.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            bot.CardsInHand.Cards.Add(Record(card).CreateCard(bot));
        // These two cards have their own places in the deck, apart from the hand, so they are
        // there in each case; drawing costs 2 and recycling 0.
        bot.Deck.DrawNextCardSpellCard = Record("Deck_DrawNextCard2").CreateCard(bot);
        bot.Deck.RecycleBinCard = Record("Deck_RecycleBin0").CreateCard(bot);
        Listen(bot);
        using (CurrentBattle.Enter(simulator))
            new WizardAgent(bot, Brains.Complete()).BehaviourManager.ExecuteBehaviour();
        // Queued cards do not go through CardPlayScheduled, so they are read from the pool. The
        // slash lets the Split below work on them too.
        casts.AddRange(bot.AIManaTickSpellCastingPool.Select(waiting => "queued " + Name(waiting.Card) + "/"));
        var cast = string.Join(" ", casts);
        // An expected text with a slash must match all casts with their lanes; one without a slash
        // fixes the name of the first card and leaves its lane open.
        Assert.Equal((what, expected), (what, expected.Contains('/') ? cast : cast.Split('/')[0]));
    }

    /// <summary>Replays compute the bots' decisions again, so these may change only if the rules of a tree change.</summary>
    [Theory]
    [InlineData(
        MetaDeckType.UndefinedDeckType,
        "180 Warrior/1, 267 ShieldBearer/1, 412 Brute/1, 529 Treant/0, 658 Warrior/0, 769 Brute/-1, 852 Archer/0")]
    [InlineData(
        MetaDeckType.SiegeGoblinDeck,
        "180 Warrior/1, 267 ShieldBearer/0, 412 Treant/0, 529 SiegeGoblin/0, 658 Treant/1, 769 Brute/1, 852 Brute/1")]
    [InlineData(
        MetaDeckType.CorruptorRushDeck,
        "180 Warrior/0, 267 Archer/-1, 412 Bane/-1, 529 ShieldBearer/-1, 658 Brute/0, 769 Brute/0, 852 Warrior/1")]
    public void Bots_decisions_in_a_fixed_battle_never_change(MetaDeckType deck, string expected)
    {
        // ToArray makes Record define the eight cards before the battle is built, and the players
        // receive just the types.
        var cards = "Warrior3 Archer3 Brute5 Bane4 SiegeGoblin4 Treant4 ShieldBearer3 Statue2".Split(' ').Select(card =>
            Record(card).SpellType).ToArray();
        var simulator = Battle(Player(WizardPlayerType.Ai, deck, cards), Player(WizardPlayerType.Ai, deck, cards));
        Listen(simulator.LeftPlayer!, () => simulator.NumberOfTicksDone + " ");
        simulator.Run(900);
        // The three deck types act at the same ticks, from 180 to 852, and differ in cards and
        // lanes. Both players have the same deck, but the left one alone is recorded.
        Assert.Equal(expected, string.Join(", ", casts));
    }

    private void Listen(WizardPlayer player, Func<string>? when = null) => player.CardPlayScheduled.Subscribe(action =>
        casts.Add($"{when?.Invoke()}{Name(action.Card!)}/{player.Controller!.AllLanes.IndexOf(action.Location.Lane!) - 1}"));

    private static string Name(CardInfo card) => card.SpellType.ToString().Replace("SpawnUnit_", "").Replace("Spell_", "");

    /// <summary>
    /// Without cards the wizard's list stays empty, and the hand holds what the test itself adds.
    /// </summary>
    private static PlayerInitializationData Player(WizardPlayerType type, MetaDeckType deck, params SpellType[] cards)
    {
        var wizard = new Protocol.UserWizardInfo { wizardType = WizardType.Paladin };
        foreach (var card in cards)
            wizard.cards.Add(new() { spellType = (int)card });
        return new()
        {
            PlayerType = type,
            MetaDeckType = deck,
            AiBrain = Brains.Complete(),
            Wizard = new(wizard),
            UserInfo = new() { Level = 1 },
            StartCardsInHand = 4,
            CardsInHand = 8,
        };
    }

    private static BattleSimulator Battle(PlayerInitializationData left, PlayerInitializationData right)
    {
        var rules = new BattleMechanicsSettings { MapSettings = new SingleMapLayoutSettings { Width = 20, Height = 10 } };
        for (var cap = 2; cap <= 12; cap++)
            rules.ManaSettings.Add(new ManaSettings { ManaCap = cap, ManaPerSecond = 1, ManaCapLifetime = 5 });
        // The battle's data is the same each time, so the generator seeded from its id repeats its
        // numbers, which the fixed battles depend on.
        var simulator =
            new BattleSimulator(new BattleInitializationData("abc", BattleType.Multiplayer, left, right, rules, null, 0, false));
        rules.MapSettings.InstantiateAll(simulator);
        return simulator;
    }

    private void Place(BattleSimulator simulator, string text)
    {
        // Trim removes the minus that marks an enemy, as in -Melee/0. The one in Melee/-1 is not
        // at an end of the text and stays as part of the lane.
        var parts = text.Trim('-').Split('/');
        var own = text[0] != '-';
        // The right player's own side is the positive one, so its units stand at 2 and enemies at
        // -2.
        var creep = simulator.Place(
            Unit(parts[0].TrimEnd('*')), own ? CreepOwner.RightPlayer : CreepOwner.LeftPlayer, own ? 2 : -2, int.Parse(parts[1]));
        if (parts[0].EndsWith('*'))
            creep.CurrentHealthPercent = 0.2f;
    }

    private UnitType Unit(string name)
    {
        // Two kinds have a card name that differs from the unit's; the other names are parsed as
        // they are, Melee included, and an unknown one throws.
        var type = name switch { "Warrior" => UnitType.Melee, "Archer" => UnitType.Ranged, _ => Enum.Parse<UnitType>(name) };
        if (!mechanics.Units.ContainsKey(type))
        {
            mechanics.Add(
                type, new() { maxHealth = 500, walkSpeed = 1, sizeRadius = 0.3f, AttackSettings = new() { attackDamage = 5 } });
        }

        return type;
    }

    private SpellSettings Record(string text)
    {
        // Splits Deck_DrawNextCard2 into the name and the cost 2. A text without a cost would make
        // int.Parse throw.
        var name = text.TrimEnd("0123456789".ToCharArray());
        SpellSettings record = Enum.TryParse<SpellType>("SpawnUnit_" + name, out var type)
            ? new SpawnUnitSpellSettings { UnitType = Unit(name) } : new RecordingSpellSettings();
        // A failed TryParse leaves type at 0, which leads to the next spelling: SpawnUnit_, then
        // Spell_, then the bare name, where an unknown one throws.
        if (type == 0 && !Enum.TryParse("Spell_" + name, out type))
            type = Enum.Parse<SpellType>(name);
        record.targets = 0;
        record.manaCost = int.Parse(text[name.Length..]);
        return mechanics.Add(type, record, 0);
    }
}
