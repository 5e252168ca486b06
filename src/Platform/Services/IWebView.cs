namespace Gloamcraft.Platform;

/// <summary>A message that a web page sends to the game as a link.</summary>
public sealed record WebViewMessage(string RawMessage, string Scheme, string Path, IReadOnlyDictionary<string, string> Args);

/// <summary>The distances in pixels between the edges of the screen and the page.</summary>
public readonly record struct WebViewMargins(int Top, int Left, int Bottom, int Right);

/// <summary>A web page on top of the game. All events are raised on the main thread.</summary>
public interface IWebView
{
    /// <summary>Raised with an error message, or null when the page was loaded.</summary>
    event Action<string?>? LoadCompleted;

    /// <summary>Raised when the player has closed the page.</summary>
    event Action? Closed;

    event Action<WebViewMessage>? MessageReceived;

    WebViewMargins Margins { get; set; }

    /// <summary>Loads a page, which stays hidden until it is shown.</summary>
    void Load(string address);
    void Show(float seconds);

    /// <summary>Closes the page. If it is still loading, no event is raised for it.</summary>
    void Close();
}

/// <summary>
/// Opens pages in the browser. It reports a page as loaded after a short time, and as closed as soon as it is shown.
/// </summary>
internal sealed class BrowserWebView : IWebView
{
    /// <summary>The delay in frames. The game's loading animation must appear before it can be removed.</summary>
    private const int LoadingFrames = 3;

    private int currentLoad;

    public event Action<string?>? LoadCompleted;
    public event Action? Closed;

    /// <summary>Never raised, because the browser can't send messages to the game.</summary>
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
