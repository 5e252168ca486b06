namespace Gloamcraft.Platform;

/// <summary>Reports that code has requested missing content. The game continues without it.</summary>
public static class MissingContent
{
    private static readonly HashSet<(string Kind, string Name)> Known = [];

    /// <summary>Raised once for each missing item with the line of the log.</summary>
    public static event Action<string>? Noticed;

    /// <param name="kind">The kind of content, such as "text", "sprite" or "sound".</param>
    public static void Report(string kind, string name)
    {
        lock (Known)
        {
            if (!Known.Add((kind, name)))
                return;
        }
        var line = $"Missing {kind} '{name}'.";
        EngineLog.Warning(line);
        Noticed?.Invoke(line);
    }

    internal static void Forget()
    {
        lock (Known)
            Known.Clear();
    }
}
