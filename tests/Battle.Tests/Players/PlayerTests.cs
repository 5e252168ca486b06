using System.Linq;

namespace Gloamcraft.Battle.Tests;

public sealed class PlayerTests : IDisposable
{
    public void Dispose() => SettingsProvider.UseOnThisThread(null);

    /// <summary>A spell that can be cast everywhere except at one forbidden place.</summary>
    private sealed class TestSpell : Spell
    {
        public static readonly NFloat ForbiddenX = 5;

        public override bool CanBeCasted => CastPosition.x != ForbiddenX;
    }

    private sealed class TestCard : SpellSettings
    {
        protected override Spell? InstantiateSpell() => new TestSpell();
    }

    private sealed class Mechanics : TestMechanics
    {
        public readonly Dictionary<SpellType, int> Costs = new();

        public override SpellSettings? SpellSettingFor(SpellType type, LevelInfo level) => Costs.TryGetValue(type, out var cost)
            ? new TestCard { SpellType = type, manaCost = cost, targets = 0, durationSettings = new(), LevelInfo = level }
            : null;
    }

    private sealed class Server : IPlayerActionScheduler
    {
        public readonly List<RemoteAction> Actions = new();

        public void ScheduleAction(RemoteAction action) => Actions.Add(action);

        public void ScheduleInteraction(Interaction interaction)
        {
        }
    }

    private sealed class Discount(int change, int maxLevel = int.MaxValue) : IModifyCardCost
    {
        public int PredictedCardCostModifier(CardInfo card, List<SpellAction> scheduledActions) => change;
        public int CardCostModifier(CardInfo card) => change;
        public int MaxCardLevel(CardInfo card) => maxLevel;
        public bool IsActive { get; set; } = true;
    }

    private static readonly SpellType[] Deck =
        [.. Enum.GetValues<SpellType>().Where(type =>
            type is not (0 or SpellType.Deck_DrawNextCard or SpellType.Deck_RecycleBin)).Take(6)];

    private readonly Mechanics mechanics = new();
    private readonly Server server = new();
    private readonly BattleMechanicsSettings rules = new()
    {
        MapSettings = new SingleMapLayoutSettings { Width = 20, Height = 10 },
        NextCardIncrementDuration = -1,
    };

    private BattleSimulator Battle(int hand = 3, int limit = 4, bool shuffle = false, int[]? rigged = null)
    {
        SettingsProvider.UseOnThisThread(mechanics);
        for (var i = 0; i < Deck.Length; i++)
            mechanics.Costs.TryAdd(Deck[i], i + 1);
        if (rules.ManaSettings.Count == 0)
        {
            rules.ManaSettings.Add(new ManaSettings { ManaCap = 3, ManaPerSecond = 1, ManaCapLifetime = 10 });
            rules.ManaSettings.Add(new ManaSettings { ManaCap = 4, ManaPerSecond = 0.5f, ManaCapLifetime = 10 });
        }
        var simulator = new BattleSimulator(
            new BattleInitializationData("abc", BattleType.Multiplayer, Player(1), Player(2), rules, null, 0, false),
            null, server);
        rules.MapSettings!.InstantiateLanes(simulator);
        return simulator;

        PlayerInitializationData Player(long id)
        {
            var data = new PlayerInitializationData
            {
                PlayerType = WizardPlayerType.Test,
                StartCardsInHand = hand,
                CardsInHand = limit,
                EnabledShuffling = shuffle,
                Wizard = new BattleWizardInfo { WizardType = WizardType.Paladin },
                UserInfo = new BattleUserInfo { UserId = id },
            };
            for (var i = 0; i < Deck.Length; i++)
                data.Wizard.CardsReadonly.Add(new SpellDefinition(Deck[i], 4, 0) { RiggedDraw = rigged?[i] ?? 0 });
            return data;
        }
    }

    private static Tick Confirm(BattleSimulator simulator, params RemoteAction[] actions) =>
        new(simulator.CurrentGameTimeMilliseconds, true, CreepOwner.UndefinedCreepOwner, [.. actions], null, null, false, null);

    private static string Hand(WizardPlayer player) =>
        string.Concat(player.CardsInHand.Cards.Select(card => player.Deck.GetCardIndex(card)));

    [Fact]
    public void Played_card_is_scheduled_confirmed_and_paid()
    {
        var simulator = Battle();
        var player = simulator.LeftPlayer!;
        var card = player.CardsInHand.Cards[1];
        var events = new List<string>();
        player.CardPlayScheduled.Subscribe(_ => events.Add("scheduled"));
        player.CardPlayed.Subscribe(_ => events.Add("played"));
        player.CardsInHand.CardInHandRemoved.Subscribe(_ => events.Add("removed"));
        simulator.Run(41);
        Assert.Equal(2, player.Mana);

        using (CurrentBattle.Enter(simulator))
        {
            Assert.NotNull(player.ScheduleSpellCasting(card, new NVector2(2, -2)));
            // The mana is reserved, and the same card cannot be cast again.
            Assert.Equal((2, 0, 2), (player.Mana, player.DisplayedMana, player.ManaForCard(card)));
            Assert.Null(player.ScheduleSpellCasting(card, new NVector2(2, -2)));
        }
        var action = Assert.Single(server.Actions);
        Assert.Equal(
            (1, 2 << 16, -2 << 16, 2), (action.cardIndex, (int)action.location!.x, (int)action.location.y, action.manaAmount));
        Assert.Equal(2050 + 1050, action.notBeforeTick);

        simulator.Tick(Confirm(simulator, action));
        Assert.Equal((0, "02", 0), (player.Mana, Hand(player), player.ScheduledActionsCount));
        Assert.Equal(["scheduled", "removed", "played"], events);
        Assert.Equal(-2, (int)(float)card.LastCastedSpell!.CastPosition.y);
    }

    [Fact]
    public void Invalid_casts_are_refused()
    {
        var simulator = Battle();
        var player = simulator.LeftPlayer!;
        using var current = CurrentBattle.Enter(simulator);
        using var log = new LogCapture();
        var failed = 0;
        player.SpellCastFailed.Subscribe(_ => failed++);

        Assert.Null(player.ScheduleSpellCasting(null, NVector2.zero));
        Assert.Null(player.ScheduleSpellCasting(player.CardsInHand.Cards[2], NVector2.zero));
        Assert.Equal(0, failed);
        simulator.Run(41);
        // A card can be cast up to a second before there is enough mana.
        Assert.NotNull(player.ScheduleSpellCasting(player.CardsInHand.Cards[2], NVector2.zero));
        Assert.Null(player.ScheduleSpellCasting(player.Deck.CardList[0], new NVector2(TestSpell.ForbiddenX, 0)));
        Assert.Equal((0, 1), (failed, server.Actions.Count));
        Assert.False(player.SpellCanBeCasted(player.Deck.CardList[0], new NVector2(11, 0)));

        simulator.DeclareWinner(CreepOwner.RightPlayer);
        Assert.Null(player.ScheduleSpellCasting(player.Deck.CardList[0], NVector2.zero));
    }

    [Fact]
    public void Card_that_is_too_expensive_delays_those_behind_it_but_a_missing_card_does_not()
    {
        var simulator = Battle();
        var player = simulator.LeftPlayer!;
        RemoteAction Play(int index) => new() { owner = CreepOwner.LeftPlayer, cardIndex = index, location = new() };
        simulator.Tick(Confirm(simulator, Play(77), Play(1), Play(0)));
        simulator.Run(39);
        Assert.Equal("012", Hand(player));
        simulator.Run(2);
        Assert.Equal(("02", 0), (Hand(player), player.Mana));
        simulator.Run(20);
        Assert.Equal("2", Hand(player));
    }

    /// <summary>Only a modified client sends such actions, but its opponent's client has to simulate them too.</summary>
    [Fact]
    public void Only_cards_in_the_hand_can_be_played()
    {
        var simulator = Battle(hand: 1);
        var player = simulator.LeftPlayer!;
        RemoteAction Play(int index) => new() { owner = CreepOwner.LeftPlayer, cardIndex = index, location = new() };
        simulator.Run(61);
        simulator.Tick(Confirm(simulator, Play(0), Play(0), Play(1)));
        Assert.Equal(("", 2), (Hand(player), player.Mana));
    }

    [Fact]
    public void Cards_are_drawn_until_the_hand_is_full_and_the_pool_is_refilled()
    {
        var simulator = Battle(hand: 2, limit: 3);
        var hand = simulator.LeftPlayer!.CardsInHand;
        var wasted = 0;
        hand.CardWasted.Subscribe(_ => wasted++);
        Assert.Equal("01", Hand(simulator.LeftPlayer));
        // A card is drawn every ten seconds, also when the mana limit no longer grows.
        simulator.Run(201);
        Assert.Equal(("012", 4), (Hand(simulator.LeftPlayer), simulator.LeftPlayer.MaxMana));
        simulator.Run(201);
        Assert.Equal(1, wasted);
        hand.AddNewCardsInDeck(2, true);
        Assert.Equal((3, 0), (wasted, hand.PoolOfCards.Count));
        hand.AddNewCardsInDeck(1, true);
        Assert.Equal(Deck.Length - 1, hand.PoolOfCards.Count);
    }

    [Fact]
    public void Rigged_cards_come_first_and_equal_ones_keep_their_order()
    {
        Assert.Equal("31024", Hand(Battle(hand: 5, rigged: [1, 5, 1, 9, 1, 0]).LeftPlayer!));
        // Both clients must shuffle a deck in the same way, but the two players get different orders.
        var one = Battle(hand: 6, shuffle: true);
        var other = Battle(hand: 6, shuffle: true);
        string Types(WizardPlayer? player) => string.Join(' ', player!.CardsInHand.Cards.Select(card => card.SpellType));
        Assert.Equal(Types(one.LeftPlayer), Types(other.LeftPlayer));
        Assert.NotEqual(Types(one.LeftPlayer), Types(one.RightPlayer));
    }

    [Fact]
    public void Card_modifiers_change_costs_and_levels()
    {
        var player = Battle().LeftPlayer!;
        var card = player.Deck.CardList[2];
        var discount = new Discount(-9, 1);
        player.AddCardModifier(discount);
        player.AddCardModifier(discount);
        player.AddCardModifier(new Discount(1));
        Assert.Single(player.CardModifiers, discount);
        Assert.Equal((0, 0, 1), (card.ManaCost, card.DisplayedManaCost, player.LevelForCard(card)));
        using (CurrentBattle.Enter(player.Simulator))
            Assert.Equal(1, card.CreateSpell(NVector2.zero, null)!.LevelInfo.Level);
        discount.IsActive = false;
        player.CheckManaCostModifiers();
        Assert.Equal((4, 4), (card.ManaCost, player.LevelForCard(card)));
        // A card that costs more than the highest mana limit can never be played, even if the limit is about to grow.
        player.AddCardModifier(new Discount(1));
        Assert.False(card.CanBePlayed);
    }

    [Fact]
    public void Predicted_mana_follows_the_phases_of_the_battle()
    {
        var mana = Battle().LeftPlayer!.ManaTimer;
        var dear = mana.Wizard.Deck.CardList[3];
        Assert.Equal(12, (float)mana.TimeUntilMana(dear));
        Assert.Equal(2, (float)mana.TimeUntilMana(mana.Wizard.Deck.CardList[1]));
        Assert.Equal((2, 3, 4), (mana.ManaAfter(2), mana.ManaAfter(9), mana.ManaAfter(11)));
        Assert.Equal(1, mana.ProgressForCard(mana.Wizard.Deck.CardList[1]));
        mana.Mana = 99;
        Assert.Equal(3, mana.Mana);
        Assert.Equal(0, mana.ProgressForCard(mana.Wizard.Deck.CardList[2]));
    }

    [Fact]
    public void Players_are_created_from_the_participants_of_the_battle()
    {
        var data = new PlayerInitializationData(
            new()
            {
                isBot = true,
                userInfo = new() { userId = 5 },
                wizard = new() { cards = { new() { spellType = (int)Deck[0], level = 3, riggedDraw = 2 } } },
            }, rules, 5);
        Assert.Equal((WizardPlayerType.Ai, 0), (data.PlayerType, data.Wizard!.CardsReadonly.Count));
        SettingsProvider.UseOnThisThread(mechanics);
        mechanics.Costs[Deck[0]] = 1;
        data = new(
            new()
            {
                userInfo = new() { userId = 5 },
                wizard = new() { cards = { new() { spellType = (int)Deck[0], level = 3, riggedDraw = 2 } } },
            }, rules, 5);
        Assert.Equal(
            (WizardPlayerType.HumanLocal, 3, 2),
            (data.PlayerType, data.Wizard!.CardsReadonly[0].Level, data.Wizard.CardsReadonly[0].RiggedDraw));
        Assert.Null(new PlayerInitializationData(new(), rules).Wizard);
    }
}
