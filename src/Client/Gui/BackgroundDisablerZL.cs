namespace Gloamcraft.Client;

/// <summary>The game's templates name this class.</summary>
public class BackgroundDisablerZL : BackgroundDisabler;
