namespace Gloamcraft.Server;

/// <summary>What the player was sent in another language is to be sent again.</summary>
internal sealed record LanguageChosen(Player Player);
