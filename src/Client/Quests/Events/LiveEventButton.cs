namespace Gloamcraft.Client;

/// <summary>The main screen's way to the live event.</summary>
[Shell]
public class LiveEventButton : NGroup;
