namespace Gloamcraft.Base;

/// <summary>
/// The order of registrations. Later ones replace earlier ones, so the game's classes replace those of the framework.
/// </summary>
public enum InjectionOrder
{
    /// <summary>The defaults of the framework.</summary>
    Util = 10,

    Game = 15,
}
