namespace Gloamcraft.Platform;

/// <summary>A sound that has started.</summary>
/// <param name="Time">The time on <see cref="Clock.RealTime"/>.</param>
/// <param name="File">The recipe or recording.</param>
/// <param name="IsMusic">Whether its bus plays only one loop at a time.</param>
public readonly record struct HeardSound(double Time, string Event, string Cue, string File, string Bank, bool IsMusic);
