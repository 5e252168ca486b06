namespace Gloamcraft.Platform;

/// <summary>A file that holds many resources.</summary>
public sealed class Bundle : EngineObject
{
    /// <summary>From a file or a folder; null when it cannot be read.</summary>
    [Shell] public static Bundle? Open(string path) => null;

    [Shell] public static Bundle? Open(byte[] bytes) => null;

    /// <summary>By resource path; a bare name or the ending ".asset" will do.</summary>
    [Shell] public bool Contains(string path) => false;

    [Shell] public T? Load<T>(string path) where T : class => null;
    [Shell] public object? Load(string path, Type type) => null;

    [Shell] public List<T> LoadAll<T>() where T : class => [];

    /// <summary>Closes it; with true its objects are destroyed too.</summary>
    [Shell] public void Unload(bool withObjects) { }
}

/// <summary>The application package: read-only files that came with the program.</summary>
public sealed class Package
{
    [Shell] public static Package Open(string path) => new();

    [Shell] public bool Contains(string file) => false;

    /// <summary>Null when there is no such file.</summary>
    [Shell] public byte[]? Read(string file) => null;
}
