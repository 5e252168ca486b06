namespace Gloamcraft.Framework;

/// <summary>Asks the player for permissions. A new request replaces an open one.</summary>
public class PermissionRequester : GenericSceneSingleton<PermissionRequester>
{
    public const string PermissionGranted = "PERMISSION_GRANTED";

    private NAndroidJavaObject native = null!;
    private Action<bool>? permissionRequestCallback;
    private Action<bool>? shouldShowContextCallback;

    private static NAndroidJavaObject Activity => NAndroidJavaObject.GetEngineActivitySafe();

    public bool IsPermissionGranted(int code) =>
        native.CallSafe<bool>(nameof(PermissionController.IsPermissionGranted), Activity, code);

    public void PermissionRequest(int code, Action<bool> callback)
    {
        permissionRequestCallback = callback;
        native.CallSafe(nameof(PermissionController.GrantPermission), Activity, code);
    }

    /// <summary>Reports whether the player was asked before, so that the program should explain the reason now.</summary>
    public void ShouldShowContextRequest(int code, Action<bool> callback)
    {
        shouldShowContextCallback = callback;
        native.CallSafe(nameof(PermissionController.PermissionAskedBefore), Activity, code);
    }

    public void GoToSettings() => native.CallSafe(nameof(PermissionController.GoToSettings), Activity);

    /// <summary>The plug-in calls this method and the next one by name.</summary>
    public void PermissionResponse(string answer) => Deliver(ref permissionRequestCallback, answer == PermissionGranted);

    public void ShouldShowContextResponse(string answer) => Deliver(ref shouldShowContextCallback, answer == "true");

    protected override void Init() =>
        native = NAndroidJavaObject.GetSingletonInstanceSafe(PermissionController.Name, nameof(PermissionController.GetInstance));

    /// <summary>Clears the callback before it calls it, because the callback may start the next request.</summary>
    private static void Deliver(ref Action<bool>? pending, bool answer)
    {
        var callback = pending;
        pending = null;
        callback?.Invoke(answer);
    }
}
