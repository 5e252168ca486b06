namespace Gloamcraft.Server;

/// <summary>The data by which the operator distinguishes players with the same name.</summary>
public sealed record PlayerSummary(long Id, string Name, int Trophies);
