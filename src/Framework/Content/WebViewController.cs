namespace Gloamcraft.Framework;

/// <summary>Shows a web page over the game.</summary>
[Shell]
public partial class WebViewController : SceneBehaviourProxyEventDispatcher
{
    /// <summary>The callback gets what the page sends.</summary>
    [Shell]
    public void Initialize(string address, Action<string>? messageReceived)
    {
    }

    /// <summary>Stops a page that is still loading.</summary>
    [Shell]
    public void DestroyIfNotLoaded()
    {
    }
}
