namespace Gloamcraft.Server;

/// <summary>Raised after a player has changed the language. Features send translated texts again.</summary>
internal sealed record LanguageChosen(Player Player);
