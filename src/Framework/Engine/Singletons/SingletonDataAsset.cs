namespace Gloamcraft.Framework;

public static class SingletonDataAssetConstants
{
    public const string Folder = "DataAssetSingletons/";
}

/// <summary>
/// A data asset with exactly one instance, which is loaded from the path of its class name. If it is missing, the next access
/// tries again.
/// </summary>
public abstract class SingletonDataAsset<T> : DataAsset
    where T : SingletonDataAsset<T>
{
    private static T? instance;

    public static T? I =>
        instance.Alive() ? instance : instance = NResources.Load<T>(SingletonDataAssetConstants.Folder + typeof(T).Name);
}

/// <summary>Like <see cref="SingletonDataAsset{T}"/>, but always loaded from the built-in resources.</summary>
public abstract class SingletonDataAssetResources<T> : DataAsset
    where T : SingletonDataAssetResources<T>
{
    private static T? instance;

    public static T? I =>
        instance.Alive() ? instance : instance = Content.Load<T>(SingletonDataAssetConstants.Folder + typeof(T).Name);
}
