namespace Gloamcraft.Framework;

/// <summary>Provides the link or notification with which the program was opened.</summary>
[PluginClass(Name)]
internal sealed class DeepLinkController
{
    public const string Name = "eu.vorhale.common.android.utils.DeepLinkController";

    private static readonly DeepLinkController Instance = new();

    private bool linkWasDelivered;

    public static DeepLinkController GetInstance() => Instance;

    /// <summary>The first call also delivers the link, because from then on there is a listener for it.</summary>
    public string? GetActivationPath()
    {
        if (!linkWasDelivered && Services.DeepLinks.Link is { Length: > 0 } link)
            DevicePlugin.Answer(DeepLinkManager.SceneObjectName, nameof(DeepLinkManager.OnGetDeepLinkComplete), link);
        linkWasDelivered = true;
        return Services.LocalNotifications.TakeOpenedScreen();
    }
}
