using Gloamcraft.Battle;

namespace Gloamcraft.Models;

/// <summary>Shortcuts to the game's clock and settings.</summary>
public static partial class Game
{
    /// <summary>The clock synchronised with the game world server, or the device's clock while there is no session.</summary>
    public static ServerClock Clock => SessionZl.GameworldServer.ServerClock ?? DefaultGameClock.Instance;

    public static SettingsProvider Settings => SettingsProvider.DefaultProvider;

    public static GeneralMechanicsSettings? GeneralSettings => ClientSettingsProvider.GeneralSettings;
}
