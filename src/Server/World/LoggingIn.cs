namespace Gloamcraft.Server;

/// <summary>
/// Raised before a player's state is sent at login. Features can make changes here that a connected client would not be told
/// about.
/// </summary>
internal sealed record LoggingIn(Player Player);
