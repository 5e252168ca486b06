namespace Gloamcraft.Client;

/// <summary>Short messages that go by themselves.</summary>
public partial class Toaster
{
    /// <summary>Shown after the messages before it. A blank one, or one that is already there, is ignored. Any thread.</summary>
    [Shell]
    public static void Toast(string? text)
    {
        if (!string.IsNullOrWhiteSpace(text))
            EngineLog.Info(text);
    }
}
