namespace Gloamcraft.Server;

/// <summary>
/// The player's state is about to be handed over: the moment for changes that a running client would not learn of.
/// </summary>
internal sealed record LoggingIn(Player Player);
