namespace Gloamcraft.Server;

/// <summary>A player has risen or fallen by one arena.</summary>
internal sealed record ArenaChanged(Player Player, int FormerArena);
