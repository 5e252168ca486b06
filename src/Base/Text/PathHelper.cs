/*
 * Cleans file names and paths of invalid characters and compares or shortens paths purely as text,
 * without touching the disk or resolving parts such as "..". GetPathRelativeToAppRoot builds on
 * GetPathRelativeTo, which relies on PathStartsWith for the comparison.
 */
using System.IO;
using System.Linq;

namespace Gloamcraft.Base;

public static class PathHelper
{
    private const string AlsoInvalid = "\"<>|:*?";

    /// <summary>
    /// A fixed list, so results are the same on each platform. It must stay above
    /// InvalidFileNameChars, because static fields are initialized in the order of their text and
    /// that one copies it.
    /// </summary>
    public static readonly char[] InvalidPathChars = [.. Enumerable.Range(0, 32).Select(c => (char)c), .. AlsoInvalid];
    public static readonly char[] InvalidFileNameChars = [.. InvalidPathChars, '\\', '/'];
    public static readonly char[] DirectorySeparators = [Path.DirectorySeparatorChar, Path.AltDirectorySeparatorChar];

    public static string ReplaceInvalidFileNameChars(string inputString, char charToReplaceInvalidChars) =>
        Replace(inputString, InvalidFileNameChars, charToReplaceInvalidChars);

    public static string ReplaceInvalidPathChars(string inputString, char charToReplaceInvalidChars) =>
        Replace(inputString, InvalidPathChars, charToReplaceInvalidChars);

    /// <summary>Returns null when the path is blank or when nothing would remain.</summary>
    public static string? StripExtension(string? path)
    {
        if (string.IsNullOrWhiteSpace(path))
            return null;
        // A path such as ".txt" is all extension and leaves an empty text, which becomes null.
        return Path.ChangeExtension(path, null) is { Length: > 0 } stripped ? stripped : null;
    }

    public static bool IsDirectorySeparator(char c) => DirectorySeparators.Contains(c);

    /// <summary>Returns whether the paths are equal up to the length of the shorter one, ignoring case.</summary>
    public static bool PathStartsWith(string path1, string path2)
    {
        for (var i = 0; i < Math.Min(path1.Length, path2.Length); i++)
        {
            // Different separator characters count as equal, so "a/b" matches "a\b" where both are
            // separators.
            if (char.ToLower(path1[i]) != char.ToLower(path2[i])
                && !(IsDirectorySeparator(path1[i]) && IsDirectorySeparator(path2[i])))
            {
                return false;
            }
        }
        return true;
    }

    /// <summary>Returns null when the child isn't inside the folder.</summary>
    public static string? GetPathRelativeTo(string absolutePathOfChild, string absolutePathOfParentFolder)
    {
        var parent = absolutePathOfParentFolder;
        // The closing separator keeps "/data" from matching "/database/x".
        if (parent.Length == 0 || !IsDirectorySeparator(parent[^1]))
            parent += Path.DirectorySeparatorChar;
        // PathStartsWith also accepts a child shorter than the parent, so the length is checked
        // first. The folder itself gives null, and "/data/a.txt" in "/data" gives "a.txt".
        return absolutePathOfChild.Length > parent.Length && PathStartsWith(absolutePathOfChild, parent)
            ? absolutePathOfChild[parent.Length..]
            : null;
    }

    /// <summary>
    /// The root is the folder that contains the data folder. A trailing separator has to go first,
    /// or GetDirectoryName would only remove it and return the data folder itself.
    /// </summary>
    public static string? GetPathRelativeToAppRoot(string path) =>
        GetPathRelativeTo(path, Path.GetDirectoryName(Path.TrimEndingDirectorySeparator(NApplication.DataPath)) ?? "");

    private static string Replace(string text, char[] invalid, char replacement) =>
        string.Concat(text.Select(c => invalid.Contains(c) ? replacement : c));
}
