namespace Gloamcraft.Server;

/// <summary>The player is as good as gone: the moment to remove what nobody could reach any more.</summary>
internal sealed record AccountDeleted(Player Player);
