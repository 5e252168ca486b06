using Raylib_cs;

namespace Gloamcraft.Platform;

public interface IClipboard
{
    string Text { get; set; }
}

/// <summary>The system's clipboard. Without a visible window, it is replaced by a private one.</summary>
internal sealed class DesktopClipboard : IClipboard
{
    private string own = "";

    public string Text
    {
        get => IsReal ? Raylib.GetClipboardText_() ?? "" : own;
        set
        {
            own = value ?? "";
            if (IsReal)
                Raylib.SetClipboardText(own);
        }
    }

    /// <summary>A hidden window is only used by tests, which must not change the user's clipboard.</summary>
    private static bool IsReal => Host.Options.Mode == HostMode.Window && Raylib.IsWindowReady();
}
