namespace Gloamcraft.Client;

/// <summary>Where most of the client reads the game's clock and settings.</summary>
public static partial class Game
{
    /// <summary>The clock of the game world's server; the device's while there is no session.</summary>
    [Shell] public static ServerClock Clock => DefaultGameClock.Instance;
}
