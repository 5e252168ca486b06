namespace Gloamcraft.Framework;

/// <summary>
/// Where this copy of the program finds its servers. Whoever starts the program sets it before anything else runs; the
/// settings documents name all other addresses.
/// </summary>
public static class ServerAddresses
{
    /// <summary>The settings server. Without one the documents come from the program's own content.</summary>
    public static string SettingsUrl { get; set; } = "";

    /// <summary>That server runs inside this program, so it takes no network to reach it.</summary>
    public static bool IsServerInside { get; set; }

    /// <summary>The page that helps players.</summary>
    public static string SupportUrl { get; set; } = "";

    /// <summary>The developer key of the service that attributes installs.</summary>
    public static string AttributionKey { get; set; } = "";
}
