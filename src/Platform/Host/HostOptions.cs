namespace Gloamcraft.Platform;

public enum HostMode
{
    /// <summary>All but pixels.</summary>
    None,
    /// <summary>The same with OpenGL in a hidden window.</summary>
    Hidden,
    Window,
}

/// <summary>How the program starts.</summary>
public sealed class HostOptions
{
    public HostMode Mode { get; set; } = HostMode.Window;
    public string Title { get; set; } = "Gloamcraft";

    /// <summary>The picture for title bar and taskbar: a path below the content.</summary>
    public string Icon { get; set; } = "Icon";

    /// <summary>The logical screen.</summary>
    public int Width { get; set; } = 1422;
    public int Height { get; set; } = 800;

    /// <summary>Preferences and everything else that is kept.</summary>
    public string DataFolder { get; set; } = "";

    /// <summary>The folder that holds the loose content files; empty: found from the program's own place.</summary>
    public string ContentFolder { get; set; } = "";

    /// <summary>Where the bundles lie that came with the program; empty: beside it.</summary>
    public string PackageFolder { get; set; } = "";

    /// <summary>The link that the program was opened with.</summary>
    public string Link { get; set; } = "";

    /// <summary>Sounds are looked up and begun as ever, but their samples, seconds of work, are never made.</summary>
    public bool IsMute { get; set; }

    /// <summary>Time moves only through <see cref="Host.Step"/>.</summary>
    public bool ManualClock { get; set; }

    /// <summary>Where a manual wall clock begins, unless now.</summary>
    public DateTime? ManualStart { get; set; }

    public string FirstScene { get; set; } = "Root";
}
