/*
 * Locates the content folder by going up from this source file's compile-time path, past file
 * name, Client.Tests and tests.
 */
using System.IO;
using System.Runtime.CompilerServices;

namespace Gloamcraft.Client.Tests;

internal static class Repository
{
    /// <summary>The game's own content.</summary>
    public static string Content { get; } = Find();

    private static string Find([CallerFilePath] string thisFile = "") =>
        Path.GetFullPath(Path.Combine(thisFile, "../../../content"));
}
