namespace Gloamcraft.Client;

/// <summary>The small explanations beside things.</summary>
public static partial class HintController
{
    /// <summary>Forced, also those that close by their own rule.</summary>
    [Shell]
    public static void CloseAll(bool force)
    {
    }
}
