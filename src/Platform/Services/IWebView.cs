namespace Gloamcraft.Platform;

/// <summary>What a page tells the game, in the form of a link.</summary>
public sealed record WebViewMessage(string RawMessage, string Scheme, string Path, IReadOnlyDictionary<string, string> Args);

/// <summary>Pixels of the device between the edges of the screen and the page.</summary>
public readonly record struct WebViewMargins(int Top, int Left, int Bottom, int Right);

/// <summary>A web page shown over the game. It reports on the main thread.</summary>
public interface IWebView
{
    /// <summary>With what went wrong, or null.</summary>
    event Action<string?>? LoadCompleted;

    /// <summary>The player has left the page.</summary>
    event Action? Closed;

    event Action<WebViewMessage>? MessageReceived;

    WebViewMargins Margins { get; set; }

    /// <summary>The page stays hidden until it is shown.</summary>
    void Load(string address);
    void Show(float seconds);

    /// <summary>Also stops a load, of which nothing is then heard any more.</summary>
    void Close();
}

/// <summary>Leaves the page to the browser; for the game it is loaded a moment later, and read as soon as it is shown.</summary>
internal sealed class BrowserWebView : IWebView
{
    /// <summary>What the game covers the screen with has to appear before it can go.</summary>
    private const int LoadingFrames = 3;

    private int currentLoad;

    public event Action<string?>? LoadCompleted;
    public event Action? Closed;

    /// <summary>A browser has no way back into the game.</summary>
    public event Action<WebViewMessage>? MessageReceived { add { } remove { } }

    public WebViewMargins Margins { get; set; }

    public void Load(string address)
    {
        var load = ++currentLoad;
        var error = IPages.IsWebPage(address) && Services.Pages.Open(address) ? null : $"{address} could not be opened.";
        MainThreadInvoker.InvokeAfterFrames(LoadingFrames, () =>
        {
            if (load == currentLoad)
                LoadCompleted?.Invoke(error);
        });
    }

    public void Show(float seconds) => Closed?.Invoke();

    public void Close() => currentLoad++;
}
