namespace Gloamcraft.Client;

/// <summary>The screen of news.</summary>
[Shell]
public class CommunityTabController : MenuScreenController;
