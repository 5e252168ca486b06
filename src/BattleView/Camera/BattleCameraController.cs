using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>
/// Controls the battle's camera: its position over the field, the shaking, and the position on the field that is under the
/// pointer.
/// </summary>
public sealed class BattleCameraController : SceneBehaviourProxyEventDispatcher
{
    private const float ReferenceAspect = 16f / 9f;
    private const float WidestAspect = 2f;
    private const float FaintestShake = 0.01f;
    private const float ShakeDamping = 2.75f;

    /// <summary>
    /// Plays the camera's intro movement. It starts with the first frame of the battle, however long loading took.
    /// </summary>
    [Authored] private StateMachine? intro;

    private readonly CameraFinale finale = new();
    private Camera? camera3D;
    private NGroup? battlefield;
    private bool pressedOnBattleGroup;
    private float shakeIntensity;
    private bool isFirstUpdate = true;

    /// <summary>
    /// Set while the tutorial pauses the battle. This camera has no free movement, so the value has no effect here.
    /// </summary>
    public static bool DisableMovement { get; set; }

    public static BattleCameraController? Instance { get; private set; }

    /// <summary>Null if there is no player, for example in a replay.</summary>
    public static IBattlefieldInput? BattlefieldInput { get; set; }

    public static Camera? Camera3D => Instance?.camera3D.OrNull() ?? Camera.Main;

    private static GeneralBattleSettings Settings => SettingsProvider.DefaultProvider.GeneralBattleSettings!;

    /// <summary>
    /// Shakes the camera with an intensity that decreases by itself. A weaker shake does not add to a stronger one.
    /// </summary>
    public static void StartShake(float intensity)
    {
        if (Instance != null && ShownBattle.Current.IsInitialized)
            Instance.shakeIntensity = MathF.Max(intensity, Instance.shakeIntensity);
    }

    /// <summary>
    /// The visible width of the field is the same on all screens. Only extremely wide screens show more on the sides.
    /// </summary>
    public static float CalculateFOV() => Settings.CameraFOV * ReferenceAspect
        / MathF.Min(DisplayChangeMonitor.SafeAreaWidth / DisplayChangeMonitor.ScreenHeight, WidestAspect);

    /// <summary>
    /// Skips the rest of the final camera movement. Returns false if it is too early or nothing can be skipped.
    /// </summary>
    public static bool SkipFinale() => Instance.OrNull()?.finale.Skip() == true;

    /// <summary>Finds the position or unit under the pointer.</summary>
    public BattleRaycastInfo GetRaycastInfo() => BattleRaycastInfo.DoTheRaycast(Camera3D!,
        new Vector2(NInput.MousePosition.x, NInput.MousePosition.y), BattlefieldInput?.CurrentCastSpell);

    /// <summary>Called once per frame, before the views are updated.</summary>
    public void UpdateCamera()
    {
        if (isFirstUpdate)
            Initialize();
        if (Camera3D is not { } camera || !camera.Alive())
            return;
        // The window may change its shape during the battle.
        camera.FieldOfView = CalculateFOV();
        var view = finale.Update(new CameraView(Settings.CameraTarget, Settings.CameraDistance, Settings.CameraPitch, 0));
        Transform.LocalPosition = view.Target + UpdateShake();
        Transform.LocalScale = new Vector3(1, 1, view.Distance);
        Transform.LocalRotation = Quaternion.FromAngles(view.Pitch, view.Yaw, 0);
    }

    protected override void EngineAwake()
    {
        base.EngineAwake();
        Instance = this;
        camera3D = GetComponentInChildren<Camera>();
        if (camera3D != null)
        {
            camera3D.Transform.LocalPosition = Vector3.Back;
            camera3D.Transform.LocalRotation = Quaternion.Identity;
        }
    }

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        DisableMovement = false;
        finale.Stop();
        if (Instance == this)
            Instance = null;
    }

    private void Initialize()
    {
        isFirstUpdate = false;
        intro?.SetTrigger("Start");
        battlefield = BattlefieldInput?.Battlefield;
        if (battlefield.Alive())
        {
            SafeSubscribe(battlefield, MouseEvents.OnClick, OnClick);
            SafeSubscribe(battlefield, MouseEvents.OnPress, OnPress);
        }
    }

    private Vector3 UpdateShake()
    {
        var shake = VFXCameraShake.TotalShake;
        if (shakeIntensity > FaintestShake)
            shake.y = (float)(Math.Sin(40 * Clock.RealTime) + Math.Cos(30 * Clock.RealTime)) * shakeIntensity;
        VelkMath.SpringDampen(ref shakeIntensity, ShakeDamping, Clock.FrameTime);
        return shake;
    }

    private void OnPress(EventArgs args)
    {
        if (Input.Touches.Count > 1)
            return;
        var isDown = ((PressArgs)args).IsDown;
        var counts = isDown ? args.OriginalTarget == battlefield : pressedOnBattleGroup;
        pressedOnBattleGroup = counts && isDown;
        if (!counts)
            return;
        var isOverField = (args.OriginalTarget as NComponent)?.CameraEventManager?.LastHitNComponent == battlefield;
        Dispatch(BattleCameraEvents.MapPressed, new BattleCameraEvents.PressArgs(this, isDown, isOverField, GetRaycastInfo()));
    }

    private void OnClick(EventArgs args)
    {
        if (args.OriginalTarget == battlefield)
            Dispatch(BattleCameraEvents.MapClicked, new BattleCameraEvents.ClickArgs(this, GetRaycastInfo()));
    }
}
