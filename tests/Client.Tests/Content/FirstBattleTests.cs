using System.Globalization;
using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Playthrough;

namespace Gloamcraft.Client.Tests;

/// <summary>Plays whole battles with the game's own records. A script plays both sides.</summary>
public sealed class FirstBattleTests : IDisposable
{
    private const int LongestBattle = 20 * 60 * 10;

    private readonly LogSink logBefore = Host.Log;
    private readonly List<string> errors = new();

    public FirstBattleTests()
    {
        ClientProgram.RegisterContent();
        Host.Log = (kind, text, _) =>
        {
            lock (errors)
                errors.Add($"{kind}: {text}");
        };
    }

    public void Dispose() => Host.Log = logBefore;

    /// <summary>Returns each cast in the first tick in which it may take effect.</summary>
    private sealed class Server : IPlayerActionScheduler
    {
        private readonly List<RemoteAction> waiting = new();

        public void ScheduleAction(RemoteAction action) => waiting.Add(action);

        public void ScheduleInteraction(Interaction interaction)
        {
        }

        public Tick Next(long time)
        {
            var due = waiting.FindAll(action => action.notBeforeTick <= time);
            waiting.RemoveAll(due.Contains);
            return new(time, true, CreepOwner.UndefinedCreepOwner, due, null, null, false, null);
        }
    }

    private static PracticeSettings Practice => Content.Load<PracticeSettings>("GameMechanics/PracticeSettings")!;

    private static (List<int> Hashes, BattleSimulator Battle) Play(
        List<PracticeOpponent.CardInDeck> left, List<PracticeOpponent.CardInDeck> right)
    {
        var rules = SettingsProvider.DefaultProvider.OnlineBattleSettings!;
        var server = new Server();
        var data = new BattleInitializationData(
            "first battle", BattleType.Multiplayer, Player(1, left), Player(2, right), rules, null, 0, false);
        var battle = new BattleSimulator(data, null, server);
        rules.MapSettings!.InstantiateAll(battle);

        var hashes = new List<int>();
        var writer = new HashCodeStreamWriterZl();
        for (var tick = 0; tick < LongestBattle && !battle.BattleHasEnded; tick++)
        {
            battle.Tick(server.Next(battle.CurrentGameTimeMilliseconds));
            if (tick % 20 != 0)
                continue;
            MostExpensiveCard.Cast(battle, battle.LeftPlayer!, lane: tick / 20 % 3);
            MostExpensiveCard.Cast(battle, battle.RightPlayer!, lane: (tick + 20) / 20 % 3);
            writer.Reset();
            writer.Write(battle.Controller);
            hashes.Add(writer.CurrentHash);
        }
        return (hashes, battle);
    }

    private static PlayerInitializationData Player(long id, List<PracticeOpponent.CardInDeck> deck)
    {
        var rules = SettingsProvider.DefaultProvider.OnlineBattleSettings!;
        var player = new PlayerInitializationData
        {
            PlayerType = WizardPlayerType.Test,
            WizardHealth = rules.WizardHP,
            CardsInHand = rules.CardsInHandPlayer,
            StartCardsInHand = rules.StartCardsInHand,
            Wizard = new BattleWizardInfo { WizardType = WizardType.Paladin },
            UserInfo = new BattleUserInfo { UserId = id, Level = 1 },
        };
        foreach (var card in deck)
            player.Wizard.CardsReadonly.Add(new SpellDefinition(card.Spell, 1, 0));
        return player;
    }

    [Fact]
    public void Practice_battles_end_without_errors_and_are_the_same_on_another_thread_and_culture()
    {
        var decks = Practice.practiceOpponents.Select(opponent => opponent.BotDeck).ToList();
        for (var i = 0; i < decks.Count; i++)
        {
            var left = decks[i];
            var right = decks[(i + 1) % decks.Count];
            List<int>? elsewhere = null;
            var thread = new Thread(() => elsewhere = Play(left, right).Hashes) { CurrentCulture = new CultureInfo("ar-SA") };
            thread.Start();
            var (hashes, battle) = Play(left, right);
            thread.Join();
            Assert.True(battle.BattleHasEnded);
            Assert.Equal(hashes, elsewhere);
        }
        Assert.Empty(errors);
    }
}
