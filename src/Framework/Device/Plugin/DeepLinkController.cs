namespace Gloamcraft.Framework;

/// <summary>The link or the notification that the program was opened with.</summary>
[PluginClass(Name)]
internal sealed class DeepLinkController
{
    public const string Name = "eu.vorhale.common.android.utils.DeepLinkController";

    private static readonly DeepLinkController Instance = new();

    private bool linkWasDelivered;

    public static DeepLinkController GetInstance() => Instance;

    /// <summary>The first question also brings the link: from then on somebody listens.</summary>
    public string? GetActivationPath()
    {
        if (!linkWasDelivered && Services.DeepLinks.Link is { Length: > 0 } link)
            DevicePlugin.Answer(DeepLinkManager.SceneObjectName, nameof(DeepLinkManager.OnGetDeepLinkComplete), link);
        linkWasDelivered = true;
        return Services.LocalNotifications.TakeOpenedScreen();
    }
}
