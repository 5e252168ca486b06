using System.ComponentModel;
using System.Diagnostics;
using System.Diagnostics.CodeAnalysis;

namespace Gloamcraft.Platform;

/// <summary>Opens web pages in the browser.</summary>
public interface IPages
{
    /// <summary>
    /// Returns false when the address isn't an absolute http or https address, or when no browser can be opened.
    /// </summary>
    bool Open(string address);

    /// <summary>Other addresses are rejected, because they could start a program or open a local file.</summary>
    static bool IsWebPage([NotNullWhen(true)] string? address) =>
        Uri.TryCreate(address, UriKind.Absolute, out var page) && page.Scheme is "http" or "https";
}

internal sealed class DesktopPages : IPages
{
    public bool Open(string address)
    {
        if (!IPages.IsWebPage(address))
        {
            EngineLog.Warning($"Not a web page, so not opened: {address}");
            return false;
        }
        if (Host.Options.Mode != HostMode.Window)
            return true;
        var page = new Uri(address);
        try
        {
            using var browser = Process.Start(new ProcessStartInfo(page.AbsoluteUri) { UseShellExecute = true });
            return true;
        }
        catch (Exception error) when (error is Win32Exception or InvalidOperationException or PlatformNotSupportedException)
        {
            EngineLog.Warning($"No browser opened {page.AbsoluteUri}: {error.Message}");
            return false;
        }
    }
}
