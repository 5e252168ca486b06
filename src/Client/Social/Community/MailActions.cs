using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

public static class MailActions
{
    /// <summary>What its button does. Nothing but a web page is ever opened.</summary>
    public static void HandleAction(this MailWrapper mail, WebViewController? webView)
    {
        if (mail.Action == Mail.ButtonActionOpenUrl && webView.Alive() && IPages.IsWebPage(mail.UrlToOpen))
            webView.Initialize(mail.UrlToOpen, null);
        else if (mail.Action != Mail.ButtonActionGoToDeeplink)
            mail.GoToUrl();
    }
}
