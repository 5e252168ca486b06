namespace Gloamcraft.Game.Tests;

/// <summary>
/// The client lives on one main thread with one set of singletons: tests that use it, content or the console outside of a
/// <see cref="FreshProgram"/> take turns.
/// </summary>
[CollectionDefinition(nameof(Serial))]
public sealed class Serial;
