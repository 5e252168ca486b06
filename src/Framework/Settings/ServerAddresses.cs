namespace Gloamcraft.Framework;

/// <summary>
/// The addresses with which the program was started. They must be set before anything else runs. All other addresses come from
/// the settings documents.
/// </summary>
public static class ServerAddresses
{
    /// <summary>
    /// The address of the settings server. If it is empty, the settings documents come from the program's own content.
    /// </summary>
    public static string SettingsUrl { get; set; } = "";

    /// <summary>Whether the server runs inside this program, so that no network is needed.</summary>
    public static bool IsServerInside { get; set; }

    /// <summary>The address of the support page.</summary>
    public static string SupportUrl { get; set; } = "";

    /// <summary>The developer key for the service that attributes installations.</summary>
    public static string AttributionKey { get; set; } = "";
}
