namespace Gloamcraft.Platform;

/// <summary>Every clock of the program. A test steps them with <see cref="Host.Step"/>.</summary>
public static partial class Clock
{
    /// <summary>Game time per real time; 0 stops the game's clocks.</summary>
    public static float Scale { get; set; } = 1f;

    /// <summary>Scaled length of this frame; a single frame counts at most a third of a second.</summary>
    public static float FrameTime { get; internal set; }

    /// <summary>Sum of all <see cref="FrameTime"/>.</summary>
    public static float GameTime { get; internal set; }

    /// <summary>True length of this frame.</summary>
    public static float UnscaledFrameTime { get; internal set; }

    /// <summary>Seconds since the start, monotonic, read live from any thread.</summary>
    [Shell] public static double RealTime => 0;

    /// <summary>Game time since the last single scene load.</summary>
    public static float SceneTime { get; internal set; }

    /// <summary>The number of this frame.</summary>
    public static int Frame { get; internal set; }

    /// <summary>The wall clock, read live.</summary>
    [Shell] public static DateTime UtcNow => DateTime.UtcNow;

    /// <summary>Frames per second to aim at; -1 means 60, which is also the most.</summary>
    public static int TargetFrameRate { get; set; } = -1;
}
