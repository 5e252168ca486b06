namespace Gloamcraft.Server;

/// <summary>Raised just before an account is deleted, so that features can delete what they store of the player.</summary>
internal sealed record AccountDeleted(Player Player);
