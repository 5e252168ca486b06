namespace Gloamcraft.Framework;

/// <summary>
/// A desktop has no permissions to ask for, so all of them count as granted and there is no settings page for them.
/// </summary>
[PluginClass(Name)]
internal sealed class PermissionController
{
    public const string Name = "eu.vorhale.common.android.utils.PermissionRequester";

    private static readonly string Receiver = PermissionRequester.SceneObjectName;

    public static PermissionController GetInstance() => new();

    public bool IsPermissionGranted(EnginePlayer activity, int code) => true;

    public void GrantPermission(EnginePlayer activity, int code) =>
        DevicePlugin.Answer(Receiver, nameof(PermissionRequester.PermissionResponse), PermissionRequester.PermissionGranted);

    public void PermissionAskedBefore(EnginePlayer activity, int code) =>
        DevicePlugin.Answer(Receiver, nameof(PermissionRequester.ShouldShowContextResponse), "false");

    public void GoToSettings(EnginePlayer activity) => EngineLog.Info("This machine has no settings for permissions.");
}
