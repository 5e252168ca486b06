namespace Gloamcraft.Client;

/// <summary>Covers the screen while a web page is loading. Closing it early cancels loading the page.</summary>
public sealed class ClickDisablerPopup : Popup
{
    private const string TemplatePath = "UIPrefabs/Popups/ClickDisablerPopup";

    [Authored(Required = true)] private SpinnerZl spinner;
    private WebViewController? webView;

    public static ClickDisablerPopup Show(WebViewController webView)
    {
        var scope = new MenuScope().Backdrop().SaveHeader();
        // The button that closes the page is at this position.
        ApplicationHeaderController.Instance?.HideSettings();
        return scope.Open<ClickDisablerPopup>(TemplatePath, popup =>
        {
            popup.webView = webView;
            popup.spinner.Show();
        });
    }

    /// <summary>Called when the page has been loaded.</summary>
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
    }
}
