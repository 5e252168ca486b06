namespace Gloamcraft.Platform;

/// <summary>What an event wants to be played.</summary>
/// <param name="Cue">As the event names it; it may pass the task on to another.</param>
/// <param name="Delay">Seconds until it begins.</param>
internal readonly record struct SoundOrder(
    string Event, string Cue, SoundBank Bank, SceneObject? Emitter, uint Id, float Delay);
