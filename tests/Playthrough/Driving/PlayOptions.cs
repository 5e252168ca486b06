using System.Text.Json.Serialization;
using Gloamcraft.Server;

namespace Gloamcraft.Playthrough;

/// <summary>How to start the program. The defaults start a new player at a separate server.</summary>
public sealed record PlayOptions
{
    /// <summary>At this time, a live event and the guilds' chest are running, and the day does not end soon.</summary>
    public static readonly DateTime SaturdayNoon = new(2030, 1, 12, 12, 0, 0, DateTimeKind.Utc);

    /// <summary>The folder for preferences and the server's database. If it is empty, a temporary folder is used.</summary>
    public string DataFolder { get; init; } = "";

    public int Width { get; init; } = Screen.DefaultWidth;
    public int Height { get; init; } = Screen.DefaultHeight;

    /// <summary>The "HOST:PORT" of an external server. The program then uses real time.</summary>
    public string? Server { get; init; }

    /// <summary>A folder made by "game pack". The program uses it instead of the loose content files.</summary>
    public string? Package { get; init; }

    /// <summary>The packed content that the built-in server offers for download. The default is the package.</summary>
    public string? ServedContent { get; init; }

    /// <summary>Whether pictures are drawn, if the machine has a display.</summary>
    public bool Pictures { get; init; } = true;

    /// <summary>
    /// Whether sounds are rendered. That takes more time than everything else, and is only needed for recordings.
    /// </summary>
    public bool Sounds { get; init; }

    /// <summary>New accounts start after the tutorials, with every feature unlocked.</summary>
    public bool Veteran { get; init; }

    /// <summary>
    /// New accounts start with the tutorials, like real ones. Otherwise, they are beginners who have finished them.
    /// </summary>
    public bool Tutorials { get; init; }

    public bool Cheats { get; init; }

    /// <summary>Whether the connection to the built-in server can be interrupted.</summary>
    public bool HasWeakLine { get; init; }

    /// <summary>The link with which the program is opened.</summary>
    public string Link { get; init; } = "";

    /// <summary>The date of the first start. Later starts with the same data folder continue where the last one ended.</summary>
    public DateTime Date { get; init; } = SaturdayNoon;

    /// <summary>Changes the options of the built-in server.</summary>
    [JsonIgnore]
    public Func<ServerOptions, ServerOptions>? AtServer { get; init; }

    /// <summary>Runs before the client starts, for example to replace services.</summary>
    [JsonIgnore]
    public Action? BeforeStart { get; init; }
}
