namespace Gloamcraft.Platform;

public enum HostMode
{
    /// <summary>Runs without graphics.</summary>
    None,
    /// <summary>Renders with OpenGL in a hidden window.</summary>
    Hidden,
    Window,
}

/// <summary>The settings with which the program starts.</summary>
public sealed class HostOptions
{
    public HostMode Mode { get; set; } = HostMode.Window;
    public string Title { get; set; } = "Gloamcraft";

    /// <summary>The path of the window's icon, relative to the content folder.</summary>
    public string Icon { get; set; } = "Icon";

    /// <summary>The size of the logical screen.</summary>
    public int Width { get; set; } = 1422;
    public int Height { get; set; } = 800;

    /// <summary>The folder for preferences and all other stored data.</summary>
    public string DataFolder { get; set; } = "";

    /// <summary>
    /// The folder with the loose content files. If it is empty, it is searched from the program's folder upwards.
    /// </summary>
    public string ContentFolder { get; set; } = "";

    /// <summary>
    /// The folder with the bundles that are shipped with the program. If it is empty, the program's own folder is used.
    /// </summary>
    public string PackageFolder { get; set; } = "";

    /// <summary>The link with which the program was opened.</summary>
    public string Link { get; set; } = "";

    /// <summary>
    /// Whether sounds are handled as usual but without samples. This saves the seconds that rendering them takes.
    /// </summary>
    public bool IsMute { get; set; }

    /// <summary>Whether time only advances by calls of <see cref="Host.Step"/>.</summary>
    public bool ManualClock { get; set; }

    /// <summary>The initial time of the manual clock. The default is the current time.</summary>
    public DateTime? ManualStart { get; set; }

    public string FirstScene { get; set; } = "Root";
}
