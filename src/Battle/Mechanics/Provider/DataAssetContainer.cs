namespace Gloamcraft.Battle;

/// <summary>Records below one root path. Each is looked up once and cached, including the result that there is none.</summary>
public class DataAssetContainer(string root, Func<string, BaseMechanicsSettings?> load)
{
    private readonly Dictionary<string, BaseMechanicsSettings?> instances = new();

    public string GetPath(string name) => root + name;

    /// <summary>Loads the record again without using this container's cache.</summary>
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
