using System.Collections.Concurrent;

namespace Gloamcraft.Battle;

/// <summary>What stands for a card that the player does not own: level 0, no copies, one for each type.</summary>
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
