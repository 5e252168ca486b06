namespace Gloamcraft.Models;

/// <summary>Shows a web page inside the game.</summary>
public interface IWebPageView
{
    /// <param name="messageReceived">Called with each message that the page sends.</param>
    void Initialize(string address, Action<WebViewMessage>? messageReceived);
}
