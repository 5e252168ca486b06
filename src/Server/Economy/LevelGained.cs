namespace Gloamcraft.Server;

/// <summary>A player has risen by one level or more.</summary>
internal sealed record LevelGained(Player Player, int FormerLevel);
