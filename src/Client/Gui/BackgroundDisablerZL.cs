namespace Gloamcraft.Client;

/// <summary>Exists because templates refer to this name.</summary>
public class BackgroundDisablerZL : BackgroundDisabler;
