/*
 * Runs a battle with computer-controlled wizards tick by tick and watches when the left one thinks
 * and casts. Bot builds that battle with its own simulator, while mechanics only supplies the
 * spell records from which Card creates cards. Server stands between the bot and the network: it
 * collects the actions that the bot sends in the list sent. Code that schedules casts must run
 * inside CurrentBattle.Enter for the bot's simulator, not for the one in mechanics.
 */
namespace Gloamcraft.Battle.Tests;

/// <summary>Tests when a bot decides, and how its casts are scheduled.</summary>
public sealed class BotPlayerTests : IDisposable
{
    private readonly SpellMechanics mechanics = new();
    private readonly List<RemoteAction> sent = new();

    public void Dispose() => mechanics.Dispose();

    private sealed class Server(List<RemoteAction> sent) : IPlayerActionScheduler
    {
        public void ScheduleAction(RemoteAction action) => sent.Add(action);

        public void ScheduleInteraction(Interaction interaction)
        {
        }
    }

    private AIWizardPlayer Bot()
    {
        var rules = new BattleMechanicsSettings { MapSettings = new SingleMapLayoutSettings { Width = 20, Height = 10 } };
        // Mana stops at 2 and grows by 1 per second, so a card that costs 2 has to wait while a
        // free one doesn't.
        rules.ManaSettings.Add(new ManaSettings { ManaCap = 2, ManaPerSecond = 1, ManaCapLifetime = 100 });
        var data = new BattleInitializationData("abc", BattleType.Multiplayer, Player(), Player(), rules, null, 0, false);
        var simulator = new BattleSimulator(data, null, new Server(sent));
        rules.MapSettings.InstantiateAll(simulator);
        return (AIWizardPlayer)simulator.LeftPlayer!;

        // Called once per wizard, so the two don't share a brain or user record.
        static PlayerInitializationData Player() => new()
        {
            PlayerType = WizardPlayerType.Ai,
            AiBrain = Brains.Complete(),
            Wizard = new(),
            UserInfo = new() { Level = 1 },
        };
    }

    private CardInfo Card(WizardPlayer player, int cost) =>
        mechanics.Add(SpellType.SpawnUnit_Warrior, new SpawnUnitSpellSettings { targets = 0, manaCost = cost }, 0)
            .CreateCard(player);

    private static void Schedule(AIWizardPlayer bot, CardInfo card)
    {
        // Entered only for the call; Dispose leaves the battle again before the simulator runs.
        using var current = CurrentBattle.Enter(bot.Simulator);
        Assert.NotNull(bot.ScheduleSpellCasting(card, new NVector2(-9, bot.Controller!.AllLanes[1])));
    }

    [Fact]
    public void Bot_thinks_first_in_tick_61_and_never_while_a_cast_is_scheduled()
    {
        var bot = Bot();
        bot.Simulator.Run(60);
        // A raw value of 65536 is 1, so 48 is a tiny remainder: the timer hasn't run out after 60
        // ticks, but the next one would end it.
        Assert.Equal(48, bot.ThinkTimer.TimeUntilNextProc.RawIntRepresentation);
        Schedule(bot, Card(bot, 0));
        bot.Simulator.Run(5);
        // Unchanged after 5 more ticks, because the timer stands still while the cast is pending.
        Assert.Equal(48, bot.ThinkTimer.TimeUntilNextProc.RawIntRepresentation);
        bot.Simulator.Run(30);
        // The cast is over and the bot has thought, which started a new random wait; hence a range
        // instead of an exact value.
        Assert.InRange((float)bot.ThinkTimer.TimeUntilNextProc, 2, 7);
        Assert.Empty(sent);
    }

    [Fact]
    public void Second_of_two_casts_that_are_due_together_waits_a_tick()
    {
        var bot = Bot();
        var played = new List<long>();
        // Records the tick of each play, so that the distance between the two can be checked.
        bot.CardPlayed.Subscribe(_ => played.Add(bot.Simulator.NumberOfTicksDone));
        CardInfo[] cards = [Card(bot, 0), Card(bot, 0)];
        // The cards are put in the hand before they are scheduled, unlike in the test above, where
        // nothing is sent.
        bot.CardsInHand.Cards.AddRange(cards);
        Array.ForEach(cards, card => Schedule(bot, card));
        bot.Simulator.Run(40);
        Assert.Equal(2, played.Count);
        Assert.Equal(played[0] + 1, played[1]);
    }

    [Fact]
    public void Card_that_is_queued_for_mana_is_cast_when_there_is_enough()
    {
        var bot = Bot();
        var scheduled = new List<int>();
        // Notes the mana at the moment of scheduling, which shows what the bot waited for.
        bot.CardPlayScheduled.Subscribe(_ => scheduled.Add(bot.Mana));
        using (CurrentBattle.Enter(bot.Simulator))
        {
            bot.ScheduleSpellCastingOnManaTick(Card(bot, 2), new NVector2(-9, bot.Controller!.AllLanes[1]));
            bot.ScheduleSpellCastingOnManaTick(Card(bot, 0), new NVector2(-9, bot.Controller!.AllLanes[1]));
        }
        bot.Simulator.Run(50);
        // One entry means that only one of the two queued cards was scheduled, at 2 mana. The pool
        // is empty afterwards, so the other card doesn't stay queued.
        Assert.Equal([2], scheduled);
        Assert.Empty(bot.AIManaTickSpellCastingPool);
    }
}
