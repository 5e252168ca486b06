namespace Gloamcraft.Platform;

/// <summary>
/// Everything under content/, by resource path: the file's path below it without extension, in any letter case.
/// </summary>
public static partial class Content
{
    /// <summary>The same object every time; null when there is none. T chooses between files of one path.</summary>
    [Shell] public static T? Load<T>(string path) where T : class => (T?)Load(path, typeof(T));

    [Shell] public static object? Load(string path, Type type) => null;

    /// <summary>Everything of the type in a folder and below it.</summary>
    [Shell] public static List<T> LoadAll<T>(string folder) where T : class => [];

    [Shell] public static bool Exists(string path) => false;

    /// <summary>Resource paths of a folder and below it, sorted.</summary>
    [Shell] public static IReadOnlyList<string> List(string folder) => [];

    /// <summary>
    /// A copy of a scene object with its tree, of a component (with its object), a data asset or a record: authored fields as
    /// they are now. Without a parent the copy of an object becomes a root of the current scene.
    /// </summary>
    [Shell] public static T Clone<T>(T original, Transform? parent = null, bool keepWorldPlacement = false) where T : class => original;

    /// <summary>Drops what nobody refers to.</summary>
    [Shell] public static IOperation ReleaseUnused() => CompletedOperation.Instance;

    /// <summary>Classes named in files come from these assemblies.</summary>
    [Shell] public static void AddAssembly(System.Reflection.Assembly assembly) { }

    /// <summary>Another attribute that marks private fields of records as set by files.</summary>
    [Shell] public static void AddFieldMark(Type attribute) { }

    /// <summary>Teaches the reader a kind of file: the type it gives, its extensions, how to read it.</summary>
    [Shell] public static void AddLoader(Type type, string[] extensions, Func<ContentFile, object?> load) { }
}
