namespace Gloamcraft.Client;

/// <summary>What a player did, as a social network tells it.</summary>
[Shell]
public partial class OpenGraphAction;

/// <summary>With what the player did it.</summary>
[Shell]
public partial class OpenGraphObject;
