using System.Collections.Concurrent;

namespace Gloamcraft.Battle;

/// <summary>The cards that bots can play. The source generator collects them by <see cref="WeighsAttribute"/>.</summary>
public static partial class BotCards
{
    private static readonly ConcurrentDictionary<SpellType, bool> Unknown = new();

    public static partial bool Knows(SpellType card);

    /// <summary>The plays of a card that chooses its own positions, or null for any other card.</summary>
    internal static partial List<AIIdeaResponse>? Plays(CardInLane at);

    /// <summary>The score of a unit in a lane, or 0 for a unit that bots do not know.</summary>
    internal static partial NFloat Score(CardInLane at);

    /// <summary>Logs once per card that a bot holds it but has no code to play it.</summary>
    internal static void Expect(SpellType card)
    {
        if (!Knows(card) && Unknown.TryAdd(card, true))
            EngineLog.Error($"Bots never play the card {card}: no method is marked with [Weighs] for it");
    }
}
