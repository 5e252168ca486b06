using System.IO;

namespace Gloamcraft.Game;

/// <summary>Content and components that are unused on purpose. "UnreachedAllowList.txt" lists them below the reason.</summary>
internal static class UnreachedAllowList
{
    public const string File = "UnreachedAllowList.txt";

    public static HashSet<string> Read()
    {
        using var list = new StreamReader(typeof(UnreachedAllowList).Assembly.GetManifestResourceStream(File)!);
        var names = new HashSet<string>();
        var hasReason = false;
        while (list.ReadLine() is { } line)
        {
            if (line.StartsWith("# ", StringComparison.Ordinal))
                hasReason = true;
            else if (line != "" && !hasReason)
                throw new InvalidDataException($"{File}: '{line}' has no reason.");
            else
                names.UnionWith(line.Split(' ', StringSplitOptions.RemoveEmptyEntries));
        }

        return names;
    }
}
