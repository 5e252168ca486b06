namespace Gloamcraft.Platform;

/// <summary>A request of an event to play a cue.</summary>
/// <param name="Cue">The cue that the event names. It may be replaced by one of its cases.</param>
/// <param name="Delay">The delay in seconds.</param>
internal readonly record struct SoundOrder(
    string Event, string Cue, SoundBank Bank, SceneObject? Emitter, uint Id, float Delay);
