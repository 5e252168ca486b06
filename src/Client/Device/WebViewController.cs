namespace Gloamcraft.Client;

/// <summary>
/// Shows a web page in the player's language over the game. Meanwhile an invisible popup keeps input from the game.
/// </summary>
public class WebViewController : SceneBehaviourProxyEventDispatcher, IWebPageView
{
    private const float ShowSeconds = 0.4f;

    [Authored] private bool autoStart;
    [Authored] private string url = "";
    [Authored] private NComponent? backButton;

    // The distances between the edges of the screen and the page.
    [Authored] private Dimension topOffset;
    [Authored] private Dimension rightOffset;
    [Authored] private Dimension bottomOffset;
    [Authored] private Dimension leftOffset;
    [Authored] private bool closeOnMessageReceived;

    private ClickDisablerPopup? clickDisablerPopup;
    private Action<WebViewMessage>? onMessageReceived;
    private IWebView? webView;

    /// <summary>True when the page has been loaded or has failed to load.</summary>
    public bool Loaded { get; private set; }

    public static string AddLanguageCodeToURL(string address)
    {
        var joint = address.AsSpan().ContainsAny('?', '#') ? '&' : '?';
        var result = $"{address}{joint}language_code={NLocalization.Instance.CurrentLanguage.LanguageInfo.Code}";
        EngineLog.Info("URL with language code: " + result);
        return result;
    }

    /// <param name="messageReceived">Called with the messages that the page sends.</param>
    public void Initialize(string address, Action<WebViewMessage>? messageReceived)
    {
        // The popup of a previous page would otherwise stay open forever.
        ClosePopup();
        onMessageReceived = messageReceived;
        webView ??= InitWebView();
        clickDisablerPopup = ClickDisablerPopup.Show(this);
        Loaded = false;
        webView.Load(AddLanguageCodeToURL(address));
    }

    /// <summary>Called when the player does not want to wait any longer.</summary>
    public void DestroyIfNotLoaded()
    {
        clickDisablerPopup = null;
        if (!Loaded)
            CloseView();
    }

    protected override void EngineStart()
    {
        base.EngineStart();
        if (autoStart)
            Initialize(url, null);
        if (backButton.Alive())
            SafeSubscribe(backButton, MouseEvents.OnClick, () => NavigationZL.Instance.LoadMainScene());
    }

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        DestroyWebView();
    }

    private IWebView InitWebView()
    {
        var view = Services.WebView;
        view.LoadCompleted += OnLoadComplete;
        view.MessageReceived += OnReceivedMessage;
        view.Closed += DestroyWebView;
        view.Margins = MarginsOnDevice();
        return view;
    }

    /// <summary>
    /// The game may be rendered at a lower resolution than the screen, but the page is not, so the margins are converted.
    /// </summary>
    private WebViewMargins MarginsOnDevice()
    {
        static int Across(Dimension margin) =>
            (int)(margin.ActualValue / Screen.Width * QualityController.Instance.OriginalScreenWidth);
        static int Down(Dimension margin) =>
            (int)(margin.ActualValue / Screen.Height * QualityController.Instance.OriginalScreenHeight);
        return new WebViewMargins(Down(topOffset), Across(leftOffset), Down(bottomOffset), Across(rightOffset));
    }

    private void OnLoadComplete(string? error)
    {
        clickDisablerPopup.OrNull()?.HideSpinner();
        Loaded = true;
        if (error == null)
        {
            webView?.Show(ShowSeconds);
            return;
        }
        EngineLog.Warning("Something wrong in webview loading: " + error);
        DestroyWebView();
    }

    private void OnReceivedMessage(WebViewMessage message)
    {
        onMessageReceived?.Invoke(message);
        if (closeOnMessageReceived)
            DestroyWebView();
    }

    private void DestroyWebView()
    {
        CloseView();
        ClosePopup();
    }

    private void CloseView()
    {
        if (webView is not { } view)
            return;
        webView = null;
        view.LoadCompleted -= OnLoadComplete;
        view.MessageReceived -= OnReceivedMessage;
        view.Closed -= DestroyWebView;
        view.Close();
    }

    private void ClosePopup() => clickDisablerPopup.OrNull()?.Close(forceClose: true);
}
