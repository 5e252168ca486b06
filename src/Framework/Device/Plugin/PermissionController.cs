namespace Gloamcraft.Framework;

/// <summary>A desktop asks for no permissions: all are granted, and there are no settings for them to go to.</summary>
[PluginClass("eu.vorhale.common.android.utils.PermissionRequester")]
internal sealed class PermissionController
{
    private static readonly string Receiver = typeof(PermissionController).Namespace + ".PermissionRequester";

    public static PermissionController GetInstance() => new();

    public bool IsPermissionGranted(EnginePlayer activity, int code) => true;

    public void GrantPermission(EnginePlayer activity, int code) =>
        DevicePlugin.Answer(Receiver, "PermissionResponse", "PERMISSION_GRANTED");

    public void PermissionAskedBefore(EnginePlayer activity, int code) =>
        DevicePlugin.Answer(Receiver, "ShouldShowContextResponse", "false");

    public void GoToSettings(EnginePlayer activity) => EngineLog.Info("This machine has no settings for permissions.");
}
