namespace Gloamcraft.Client;

/// <summary>Covers the screen while a web page loads. Closing it before the page is there stops the page.</summary>
public sealed class ClickDisablerPopup : Popup
{
    private const string TemplatePath = "UIPrefabs/Popups/ClickDisablerPopup";

    [Authored(Required = true)] private SpinnerZl spinner;
    private WebViewController? webView;

    public static ClickDisablerPopup Show(WebViewController webView)
    {
        var popup = GuiUtil.InstantiatePopup<ClickDisablerPopup>(TemplatePath)!;
        popup.webView = webView;
        Screenshot.Push();
        popup.spinner.Show();
        popup.DisplayPopup();
        return popup;
    }

    /// <summary>The page has loaded.</summary>
    public void HideSpinner()
    {
        spinner.Hide();
        DisableCloseButton();
    }

    public void DisableCloseButton() => MyComponent.CloseButtonVisible = false;

    protected override void OnClose()
    {
        base.OnClose();
        webView.OrNull()?.DestroyIfNotLoaded();
        Screenshot.Pop();
    }
}
