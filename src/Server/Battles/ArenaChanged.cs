namespace Gloamcraft.Server;

/// <summary>Raised after a player has moved up or down by one arena.</summary>
internal sealed record ArenaChanged(Player Player, int FormerArena);
