namespace Gloamcraft.Client;

/// <summary>A list cell with an underlined text that opens a web address.</summary>
public class LinkLabel : NRenderer
{
    [Authored] private NLocalizedLabel? linkText;
    [Authored] private NComponent? underlineImage;
    [Authored] private WebViewController? webViewController;
    private string? url;

    protected override void OnStart()
    {
        base.OnStart();
        SafeSubscribe(this, MouseEvents.OnClick, OnLinkTextClick);
    }

    protected override void DataChanged()
    {
        base.DataChanged();
        if (Data is null)
            return;
        var link = (LinkData)Data;
        linkText!.KeyTemplate = link.LinkTextKey;
        // The width of the text is known only after it has been processed.
        linkText.Label!.ProcessTextImmediately();
        url = link.Url;
        Clickable = !string.IsNullOrEmpty(url);
        if (underlineImage.Alive())
            underlineImage.Width = linkText.Width;
        ForceResize();
    }

    private void OnLinkTextClick()
    {
        AudioSystem.PostEvent("UI_WEBLINK_TAPPED");
        if (webViewController.Alive())
            webViewController.Initialize(url!, null);
    }

    public class LinkData(string linkTextKey, string url)
    {
        public string LinkTextKey { get; set; } = linkTextKey;
        public string Url { get; set; } = url;
    }
}
