namespace Gloamcraft.Platform;

/// <summary>Code asked for content that is not there. The game goes on without it, but never in silence.</summary>
public static class MissingContent
{
    private static readonly HashSet<(string Kind, string Name)> Known = [];

    /// <summary>Once for each thing, with the line of the log.</summary>
    public static event Action<string>? Noticed;

    /// <param name="kind">"text", "sprite", "sound" ...</param>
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
