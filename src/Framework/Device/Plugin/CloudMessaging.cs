namespace Gloamcraft.Framework;

/// <summary>Registers the device for push messages, if it can get any.</summary>
[PluginClass(Name)]
internal sealed class CloudMessaging
{
    public const string Name = "eu.vorhale.common.android.messaging.CloudMessaging";

    public static CloudMessaging GetInstance() => new();

    public void Register(EnginePlayer activity, string senderId)
    {
        if (Services.PushMessages.Token is { } token)
            DevicePlugin.Answer(GoogleAgent.SceneObjectName, nameof(GoogleAgent.OnRegistrationReceived), token);
    }
}
