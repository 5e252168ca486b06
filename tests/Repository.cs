using System.IO;
using System.Runtime.CompilerServices;

namespace Xunit;

/// <summary>Where the sources lie that a test was built from.</summary>
internal static class Repository
{
    public static string Root { get; } = Find();

    /// <summary>The game's own content.</summary>
    public static string Content { get; } = Path.Combine(Root, "content");

    private static string Find([CallerFilePath] string thisFile = "") => Path.GetFullPath(Path.Combine(thisFile, "../.."));
}
