namespace Gloamcraft.Client;

/// <summary>Shows a web page over the game, in the player's language. A popup keeps all input from the game meanwhile.</summary>
public class WebViewController : SceneBehaviourProxyEventDispatcher, IWebPageView
{
    private const float ShowSeconds = 0.4f;

    [Authored] private bool autoStart;
    [Authored] private string url = "";
    [Authored] private NComponent? backButton;

    // Between the edges of the screen and the page.
    [Authored] private Dimension topOffset;
    [Authored] private Dimension rightOffset;
    [Authored] private Dimension bottomOffset;
    [Authored] private Dimension leftOffset;
    [Authored] private bool closeOnMessageReceived;

    private ClickDisablerPopup? clickDisablerPopup;
    private Action<WebViewMessage>? onMessageReceived;
    private IWebView? webView;

    /// <summary>The page has come, or it is known that it will not.</summary>
    public bool Loaded { get; private set; }

    public static string AddLanguageCodeToURL(string address)
    {
        var joint = address.AsSpan().ContainsAny('?', '#') ? '&' : '?';
        var result = $"{address}{joint}language_code={NLocalization.Instance.CurrentLanguage.LanguageInfo.Code}";
        EngineLog.Info("URL with language code: " + result);
        return result;
    }

    /// <param name="messageReceived">Gets what the page sends.</param>
    public void Initialize(string address, Action<WebViewMessage>? messageReceived)
    {
        // The popup of an earlier page would stay for ever.
        ClosePopup();
        onMessageReceived = messageReceived;
        webView ??= InitWebView();
        clickDisablerPopup = ClickDisablerPopup.Show(this);
        Loaded = false;
        webView.Load(AddLanguageCodeToURL(address));
    }

    /// <summary>The player will not wait any longer.</summary>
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

    /// <summary>The game may be drawn smaller than the screen is; the page is not.</summary>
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
