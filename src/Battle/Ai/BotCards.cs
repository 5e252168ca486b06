using System.Collections.Concurrent;

namespace Gloamcraft.Battle;

/// <summary>The cards that bots know. The build finds them by the mark <see cref="WeighsAttribute"/>.</summary>
public static partial class BotCards
{
    private static readonly ConcurrentDictionary<SpellType, bool> Unknown = new();

    public static partial bool Knows(SpellType card);

    /// <summary>The plays of a card that finds its places itself; null for any other.</summary>
    internal static partial List<AIIdeaResponse>? Plays(CardInLane at);

    /// <summary>How good a unit is in a lane; 0 for one that bots don't know.</summary>
    internal static partial NFloat Score(CardInLane at);

    /// <summary>Says once of each card that bots hold it without knowing it.</summary>
    internal static void Expect(SpellType card)
    {
        if (!Knows(card) && Unknown.TryAdd(card, true))
            EngineLog.Error($"Bots never play the card {card}: no method is marked with [Weighs] for it");
    }
}
