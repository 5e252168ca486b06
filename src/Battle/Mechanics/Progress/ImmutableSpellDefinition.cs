using System.Collections.Concurrent;

namespace Gloamcraft.Battle;

/// <summary>
/// Represents a card that the player does not own, with level 0 and no copies. There is one instance per card type.
/// </summary>
public sealed class ImmutableSpellDefinition : SpellDefinition
{
    private static readonly ConcurrentDictionary<SpellType, ImmutableSpellDefinition> Instances = new();

    private ImmutableSpellDefinition(SpellType type) : base(type, 0, 0)
    {
    }

    public static ImmutableSpellDefinition Get(SpellType type) => Instances.GetOrAdd(type, static type => new(type));

    public override int LevelUp() => throw new InvalidOperationException("Cannot level up immutable spell definition");

    public override void AddCard(int count) => throw new InvalidOperationException("Cannot add to immutable spell definition");

    public override void MarkAsViewed()
    {
    }
}
