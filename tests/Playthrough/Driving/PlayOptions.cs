using System.Text.Json.Serialization;
using Gloamcraft.Server;

namespace Gloamcraft.Playthrough;

/// <summary>How the program is started. Without changes: a new player at a server of its own.</summary>
public sealed record PlayOptions
{
    /// <summary>A live event and the guilds' chest are running, and no day is about to end.</summary>
    public static readonly DateTime SaturdayNoon = new(2030, 1, 12, 12, 0, 0, DateTimeKind.Utc);

    /// <summary>Preferences and the server's players; empty for a folder that goes with the run.</summary>
    public string DataFolder { get; init; } = "";

    public int Width { get; init; } = Screen.DefaultWidth;
    public int Height { get; init; } = Screen.DefaultHeight;

    /// <summary>"HOST:PORT" of a server that somebody else runs. The program then keeps to real time.</summary>
    public string? Server { get; init; }

    /// <summary>What "game pack" has made, to play from in place of the loose files.</summary>
    public string? Package { get; init; }

    /// <summary>What the program's own server hands out, unless it is that package.</summary>
    public string? ServedContent { get; init; }

    /// <summary>Whether there are pixels, where the machine has a display.</summary>
    public bool Pictures { get; init; } = true;

    /// <summary>
    /// Whether the samples of sounds are made. Nobody hears them, and they cost more than all the rest.
    /// </summary>
    public bool Sounds { get; init; }

    /// <summary>New accounts are past the tutorials, with every feature open.</summary>
    public bool Veteran { get; init; }

    /// <summary>New accounts begin as a real player's do. Otherwise they are beginners who are past the tutorials.</summary>
    public bool Tutorials { get; init; }

    public bool Cheats { get; init; }

    /// <summary>The program reaches its own server by a line that can be cut.</summary>
    public bool HasWeakLine { get; init; }

    /// <summary>The link that the program is opened with.</summary>
    public string Link { get; init; } = "";

    /// <summary>The date of a first start. Later starts go on where the last one ended.</summary>
    public DateTime Date { get; init; } = SaturdayNoon;

    /// <summary>Changes to the options of the program's own server.</summary>
    [JsonIgnore]
    public Func<ServerOptions, ServerOptions>? AtServer { get; init; }

    /// <summary>Runs before the client starts: the place for scripted services.</summary>
    [JsonIgnore]
    public Action? BeforeStart { get; init; }
}
