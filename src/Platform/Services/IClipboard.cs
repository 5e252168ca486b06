using Raylib_cs;

namespace Gloamcraft.Platform;

public interface IClipboard
{
    string Text { get; set; }
}

/// <summary>The system's clipboard; without a visible window, one of the program's own.</summary>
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

    /// <summary>A hidden window belongs to a test, which must not touch the clipboard of whoever runs it.</summary>
    private static bool IsReal => Host.Options.Mode == HostMode.Window && Raylib.IsWindowReady();
}
