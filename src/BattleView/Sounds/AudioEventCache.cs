using System.Globalization;

namespace Gloamcraft.BattleView;

/// <summary>Caches event names that consist of a pattern and an enum value.</summary>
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
