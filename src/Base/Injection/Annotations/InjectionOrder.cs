namespace Gloamcraft.Base;

/// <summary>When a registration is made. A later one replaces an earlier one, so the game's classes win.</summary>
public enum InjectionOrder
{
    /// <summary>The framework's defaults.</summary>
    Util = 10,

    Game = 15,
}
