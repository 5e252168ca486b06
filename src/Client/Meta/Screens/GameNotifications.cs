namespace Gloamcraft.Client;

/// <summary>The badges on buttons and tabs.</summary>
public static partial class GameNotifications
{
    [Shell]
    public static void Initialize()
    {
    }

    [Shell]
    public static void Clear()
    {
    }
}
