namespace Gloamcraft.Framework;

public static class SingletonDataAssetConstants
{
    public const string Folder = "DataAssetSingletons/";
}

/// <summary>A data asset of which there is one, at the path of its class name. A missing one is looked for again.</summary>
public abstract class SingletonDataAsset<T> : DataAsset
    where T : SingletonDataAsset<T>
{
    private static T? instance;

    public static T? I =>
        instance.Alive() ? instance : instance = NResources.Load<T>(SingletonDataAssetConstants.Folder + typeof(T).Name);
}

/// <summary>The same, always from the built-in resources.</summary>
public abstract class SingletonDataAssetResources<T> : DataAsset
    where T : SingletonDataAssetResources<T>
{
    private static T? instance;

    public static T? I =>
        instance.Alive() ? instance : instance = Content.Load<T>(SingletonDataAssetConstants.Folder + typeof(T).Name);
}
