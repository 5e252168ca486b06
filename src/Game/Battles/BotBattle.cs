using System.Linq;
using Gloamcraft.Battle;

namespace Gloamcraft.Game;

/// <summary>One side of a battle between bots.</summary>
internal sealed record BotSide(MetaDeckType Deck, int Level, BotDifficulty? Difficulty)
{
    /// <summary>The arena has no influence on the bots, but it must exist.</summary>
    private const int Arena = 3;

    /// <summary>
    /// Uses the decks of the practice opponents. If several have the same type, the difficulty selects one of them.
    /// </summary>
    private PracticeOpponent Opponent()
    {
        var same = ClientSettingsProvider.PracticeSettings!.practiceOpponents.FindAll(opponent => opponent.DeckType == Deck);
        return same.Find(opponent => opponent.Difficulty == Difficulty) ?? same[^1];
    }

    public PlayerInitializationData Build(BattleMechanicsSettings rules)
    {
        var participant = Opponent().Build(Level, 0);
        participant.isBot = true;
        participant.userInfo!.arenaLevel = Arena;
        var data = new PlayerInitializationData(participant, rules);
        if (Difficulty is { } difficulty)
        {
            data.AiBrain =
                SettingsProvider.DefaultProvider.GetBrainByOpponentLevel(Arena, difficulty, MetaDeckType.UndefinedDeckType);
        }

        return data;
    }
}

/// <summary>The result of a battle between bots.</summary>
internal sealed record BotBattleResult(
    string Id, CreepOwner Winner, long Ticks, int Hash, CardCounts Left, CardCounts Right, IReadOnlyList<string> Errors)
{
    public double Seconds => Ticks * Tick.DiscreteTickSize / 1000.0;
}

/// <summary>How often a side played each card of its deck.</summary>
internal sealed class CardCounts : SortedDictionary<SpellType, int>
{
    public int Total => Values.Sum();

    public override string ToString() => string.Join(", ", this.Select(card => $"{card.Key} {card.Value}"));
}

/// <summary>
/// Runs a battle without a display, from the first tick until a wizard dies. Several battles can run at the same time.
/// </summary>
internal static class BotBattle
{
    /// <summary>A limit for errors. Overtime ends every battle much earlier.</summary>
    private const long MostTicks = 15 * 60 * 1000 / Tick.DiscreteTickSize;

    /// <summary><paramref name="beforeTick"/> is called before each tick and can change the battle.</summary>
    public static BotBattleResult Run(string id, BotSide left, BotSide right, Action<BattleSimulator>? beforeTick = null)
    {
        using var log = new LogCapture();
        var rules = SettingsProvider.DefaultProvider.OnlineBattleSettings
            ?? throw new InvalidOperationException("The content has no rules of battle.");
        var data = new BattleInitializationData(
            id, BattleType.Multiplayer, left.Build(rules), right.Build(rules), rules, null, 0, false);
        var simulator = new BattleSimulator(data);
        rules.MapSettings!.InstantiateAll(simulator);
        var playedLeft = Count(simulator.LeftPlayer!);
        var playedRight = Count(simulator.RightPlayer!);
        while (!simulator.BattleHasEnded && simulator.NumberOfTicksDone < MostTicks)
        {
            beforeTick?.Invoke(simulator);
            simulator.Tick(
                new Tick(
                    simulator.CurrentGameTimeMilliseconds, true, CreepOwner.UndefinedCreepOwner, null, null, null, false, null));
        }
        if (!simulator.BattleHasEnded)
            EngineLog.Error("The battle did not end.");
        var errors =
            log.Errors.Select(entry => entry.Exception == null ? entry.Text : $"{entry.Text}\n{entry.Exception}").ToList();
        return new(
            id, simulator.Controller.Winner, simulator.NumberOfTicksDone, Hash(simulator), playedLeft, playedRight, errors);
    }

    private static CardCounts Count(WizardPlayer player)
    {
        var counts = new CardCounts();
        foreach (var card in player.Deck.CardList)
            counts[card.SpellType] = 0;
        player.CardPlayed.Subscribe(action =>
            counts[action.Card!.SpellType] = counts.GetValueOrDefault(action.Card.SpellType) + 1);
        return counts;
    }

    private static int Hash(BattleSimulator simulator)
    {
        var writer = new HashCodeStreamWriterZl();
        writer.Write(simulator.Controller);
        return writer.CurrentHash;
    }
}
