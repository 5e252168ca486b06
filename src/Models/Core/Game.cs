using Gloamcraft.Battle;

namespace Gloamcraft.Models;

/// <summary>Where most of the client reads the game's clock and settings.</summary>
public static partial class Game
{
    /// <summary>The clock of the game world's server; the device's while there is no session.</summary>
    public static ServerClock Clock => SessionZl.GameworldServer.ServerClock ?? DefaultGameClock.Instance;

    public static SettingsProvider Settings => SettingsProvider.DefaultProvider;

    public static GeneralMechanicsSettings? GeneralSettings => ClientSettingsProvider.GeneralSettings;
}
