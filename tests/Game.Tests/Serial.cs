// Each whole program keeps a core busy, and its server's threads need some room beside it.
[assembly: CollectionBehavior(MaxParallelThreads = 5)]

namespace Gloamcraft.Game.Tests;

/// <summary>
/// The client lives on one main thread with one set of singletons: tests that use it, content or the console outside of a
/// <see cref="FreshProgram"/> take turns.
/// </summary>
[CollectionDefinition(nameof(Serial))]
public sealed class Serial;
