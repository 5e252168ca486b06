namespace Gloamcraft.Framework;

/// <summary>The link that the program was opened with.</summary>
[PluginClass("eu.vorhale.common.android.utils.DeepLinkController")]
internal sealed class DeepLinkController
{
    private static readonly DeepLinkController Instance = new();

    private bool wasRead;

    public static DeepLinkController GetInstance() => Instance;

    /// <summary>Once: coming back to the window is no new activation.</summary>
    public string GetActivationPath()
    {
        string link = wasRead ? "" : Services.DeepLinks.Link;
        wasRead = true;
        return link;
    }
}
