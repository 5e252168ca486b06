/*
 * Stores parameters and switch states under a pair of emitter and name, where a null emitter
 * stands for the global value. A lookup tries the emitter's own entry first, so a global change
 * doesn't affect an emitter that has one.
 */
namespace Gloamcraft.Platform;

/// <summary>Switches and parameters that apply to all sounds or to those of one emitter.</summary>
internal sealed class EmitterValues
{
    private readonly Dictionary<(SceneObject? Emitter, string Name), float> parameters = [];
    private readonly Dictionary<(SceneObject? Emitter, string Group), string> switches = [];

    public void Set(SceneObject? emitter, string name, float value) => parameters[(emitter, name)] = value;

    public void Switch(SceneObject? emitter, string group, string state) => switches[(emitter, group)] = state;

    /// <summary>Returns the emitter's own value, or else the global one.</summary>
    public float? Parameter(SceneObject? emitter, string name)
    {
        // TryGetValue tells a stored 0 from a missing entry: an emitter's own 0 wins over a global
        // 1.
        if (parameters.TryGetValue((emitter, name), out var value) || parameters.TryGetValue((null, name), out value))
            return value;
        return null;
    }

    public string? State(SceneObject? emitter, string group) =>
        switches.GetValueOrDefault((emitter, group)) ?? switches.GetValueOrDefault((null, group));

    public void ForgetDestroyed()
    {
        ForgetDestroyed(parameters);
        ForgetDestroyed(switches);
    }

    private static void ForgetDestroyed<T>(Dictionary<(SceneObject? Emitter, string), T> values)
    {
        // A Dictionary permits Remove during its enumeration. Global entries have no emitter, so
        // they stay.
        foreach (var (key, _) in values)
        {
            if (key.Emitter is { IsDestroyed: true })
                values.Remove(key);
        }
    }
}
