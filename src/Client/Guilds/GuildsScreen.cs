namespace Gloamcraft.Client;

/// <summary>The guilds' screen of the main menu.</summary>
[Shell]
public class GuildsScreen : MenuScreenController;
