using System.Globalization;

namespace Gloamcraft.BattleView;

/// <summary>Event names made from a pattern and a member of an enumeration. Each is built once.</summary>
public sealed class AudioEventCache<T>(string format)
    where T : struct, Enum
{
    private readonly Dictionary<T, string> cache = [];

    public string Format { get; } = format;

    public string Name(T value)
    {
        if (!cache.TryGetValue(value, out var name))
            cache[value] = name = string.Format(CultureInfo.InvariantCulture, Format, value.ToString().ToUpperInvariant());
        return name;
    }

    public void Post(T value, SceneObject? sceneObject = null) => AudioSystem.PostEvent(Name(value), sceneObject);
}
