namespace Gloamcraft.Platform;

/// <summary>A sound that has begun to be heard.</summary>
/// <param name="Time">On the clock of <see cref="Clock.RealTime"/>.</param>
/// <param name="File">The recipe or recording.</param>
/// <param name="IsMusic">It stands alone on its bus.</param>
public readonly record struct HeardSound(double Time, string Event, string Cue, string File, string Bank, bool IsMusic);
