using System.IO;

namespace Gloamcraft.Framework;

/// <summary>A bundle that is loaded when something in it is first requested.</summary>
public sealed class AssetBundleWrapper(string name)
{
    /// <summary>Raised with the bundle's name just before the bundle is read.</summary>
    public static event Action<string>? OnTryLoadBundle;

    public Bundle? Bundle { get; private set; }

    public bool IsLoaded => Bundle.Alive();

    /// <summary>Loads the bundle and its direct dependencies. Returns whether the bundle itself is loaded.</summary>
    public bool LoadBundle()
    {
        if (IsLoaded)
            return true;
        var configuration = AssetBundleConfiguration.I;
        foreach (var dependency in configuration?.Find(name)?.DependsOn ?? [])
        {
            if (configuration!.IsIgnored(name, dependency))
                EngineLog.Info($"Ignoring dependency {dependency} of bundle {name}, because that's what configuration says.");
            else if (!AssetBundleManager.GetBundle(dependency).LoadBundleWithoutDependencies())
                EngineLog.Error($"Failed loading dependency {dependency} of bundle {name}");
        }
        return LoadBundleWithoutDependencies();
    }

    public bool LoadBundleWithoutDependencies()
    {
        if (IsLoaded || AssetBundleManager.SimulationMode)
            return true;
        var path = AssetBundleManager.GetAssetBundlePath(name);
        if (!File.Exists(path))
            return false;
        EngineLog.Info("First loading bundle " + name);
        OnTryLoadBundle?.Invoke(name);
        Bundle = Bundle.Open(path);
        Bundle?.Mount();
        // An unreadable file must not count as downloaded.
        if (Bundle == null && !AssetBundleManager.Paths.IsEmbedded(name))
            NCache.TryDeleteURL(AssetBundleManager.Paths.GetUrl(name), ContentPaths.Version);
        return IsLoaded;
    }

    public bool Contains(string path) => LoadBundle() && IsLoaded && Bundle!.Contains(path);

    public T? LoadAsset<T>(string path)
        where T : class =>
        LoadBundle() && IsLoaded ? Bundle!.Load<T>(path) : null;

    public void Unload(bool withObjects = false)
    {
        if (IsLoaded)
            Bundle!.Unload(withObjects);
        Bundle = null;
    }
}
