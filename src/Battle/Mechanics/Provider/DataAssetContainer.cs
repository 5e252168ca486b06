namespace Gloamcraft.Battle;

/// <summary>The records below one root, each looked up once, also when there is none.</summary>
public class DataAssetContainer(string root, Func<string, BaseMechanicsSettings?> load)
{
    private readonly Dictionary<string, BaseMechanicsSettings?> instances = new();

    public string GetPath(string name) => root + name;

    /// <summary>Loads anew, past the memory of this container.</summary>
    public T? Load<T>(string path) where T : BaseMechanicsSettings => load(GetPath(path)) as T;

    public T? GetInstance<T>() where T : BaseMechanicsSettings => GetInstance<T>(typeof(T).Name);

    public T? GetInstance<T>(string path) where T : BaseMechanicsSettings
    {
        if (!instances.TryGetValue(path, out var settings))
        {
            settings = load(GetPath(path));
            if (settings == null)
                EngineLog.Warning("Not found: " + GetPath(path));
            instances.Add(path, settings);
        }
        return settings as T;
    }

    public void Clear() => instances.Clear();
}
