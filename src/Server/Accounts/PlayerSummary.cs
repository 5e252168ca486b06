namespace Gloamcraft.Server;

/// <summary>What tells a player from others with the same name.</summary>
public sealed record PlayerSummary(long Id, string Name, int Trophies);
