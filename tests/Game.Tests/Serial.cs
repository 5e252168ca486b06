namespace Gloamcraft.Game.Tests;

/// <summary>
/// Tests that use the client, content or console outside of a <see cref="FreshProgram"/> run one at a time, because the client
/// uses a single main thread and static singletons.
/// </summary>
[CollectionDefinition(nameof(Serial))]
public sealed class Serial;
