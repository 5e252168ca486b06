using System.IO;

namespace Gloamcraft.Game;

/// <summary>What nobody meets and yet stays, as "Spares.txt" lists it: below each reason the names that it holds for.</summary>
internal static class Spares
{
    public const string File = "Spares.txt";

    public static HashSet<string> Read()
    {
        using var list = new StreamReader(typeof(Spares).Assembly.GetManifestResourceStream(File)!);
        var (names, hasReason) = (new HashSet<string>(), false);
        while (list.ReadLine() is { } line)
        {
            if (line.StartsWith("# ", StringComparison.Ordinal))
                hasReason = true;
            else if (line != "" && !hasReason)
                throw new InvalidDataException($"{File}: '{line}' stands there without a reason.");
            else
                names.UnionWith(line.Split(' ', StringSplitOptions.RemoveEmptyEntries));
        }

        return names;
    }
}
