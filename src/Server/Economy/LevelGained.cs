namespace Gloamcraft.Server;

/// <summary>Raised after a player has gained one or more levels.</summary>
internal sealed record LevelGained(Player Player, int FormerLevel);
