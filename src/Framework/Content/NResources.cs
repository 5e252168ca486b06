namespace Gloamcraft.Framework;

/// <summary>The one way to load an object by its resource path, wherever it lives.</summary>
public partial class NResources : GenericSingleton<NResources>
{
    /// <summary>The template, its component, or the data asset at the path; null when there is none.</summary>
    public static T? Load<T>(string path)
        where T : class =>
        Instance.LoadImpl<T>(path);

    public static bool IsValid(string path) => Instance.IsValidImpl(path);

    [Shell]
    protected virtual T? LoadImpl<T>(string path)
        where T : class
    {
        var found = Platform.Content.Load<T>(path);
        if (found == null)
            MissingContent.Report(typeof(T).Name, path);
        return found;
    }

    [Shell]
    protected virtual bool IsValidImpl(string path) => Platform.Content.Exists(path);
}
