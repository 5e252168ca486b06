using System.IO;
using System.Runtime.CompilerServices;

namespace Xunit;

/// <summary>Finds the source files from which a test was built.</summary>
internal static class Repository
{
    public static string Root { get; } = Find();

    /// <summary>The folder with the game's own content.</summary>
    public static string Content { get; } = Path.Combine(Root, "content");

    private static string Find([CallerFilePath] string thisFile = "") => Path.GetFullPath(Path.Combine(thisFile, "../.."));
}
