namespace Gloamcraft.Platform;

/// <summary>A web page shown over the game.</summary>
public interface IWebView
{
    event Action<string>? Loaded;
    event Action? Closed;

    void Show(string address);
    void Close();
}

/// <summary>Leaves the page to the browser; for the game it is read and closed at once.</summary>
internal sealed class BrowserWebView : IWebView
{
    public event Action<string>? Loaded;
    public event Action? Closed;

    public void Show(string address)
    {
        if (Services.Pages.Open(address))
            Loaded?.Invoke(address);
        Closed?.Invoke();
    }

    public void Close()
    {
    }
}
