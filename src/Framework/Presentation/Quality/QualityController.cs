namespace Gloamcraft.Framework;

/// <summary>Applies the quality settings to the renderer. Testers can change single values at any time.</summary>
public sealed partial class QualityController : GenericSingletonEventDispatcher<QualityController>
{
    public const string SHADOWS = "PBR_USE_REALTIME_SHADOWS";
    public const string NORMALMAP = "PBR_USE_NORMALMAP";
    public const string REFLECTIONS = "PBR_USE_REFLECTIONS";
    public const string BOXCORRECTION = "PBR_USE_BOX_CORRECTION";
    public const string SPECULAR = "PBR_USE_LIGHT_SPECULAR";
    public const string OPTICALFLOW = "PBR_ANIMATED_USE_FLOWMAP";
    private const string Off = "_OFF";
    private const int FramesWithoutCameras = 2;

    private const string CommandPrefix = "Quality.";

    public static readonly EventType SettingsUpdated = EventManager.CreateEventType("QualitySettingsUpdated");

    private static bool initialized;

    public enum ShadowsTypeEnum
    {
        NoShadows = 0,
        FakeShadows = 1,
        RealTimeShadows = 2,
    }

    public int OriginalScreenWidth { get; private set; }

    /// <summary>The height of the window, even if the render height is lower.</summary>
    public int OriginalScreenHeight => Screen.FullHeight;

    /// <summary>The settings that are currently applied.</summary>
    public QualitySetup AppliedSettings { get; } = new();

    private static QualitySetup Applied => Instance.AppliedSettings;

    [ExecuteOnAppInitialization(300)]
    public static void InitQuality()
    {
        if (initialized)
            return;
        initialized = true;
        Instance.OriginalScreenWidth = Screen.Width;
        Navigation.Instance.Subscribe(Navigation.SceneLoaded, () => ApplyRenderSettings());
    }

    public void SetShadowType(ShadowsTypeEnum type)
    {
        AppliedSettings.RealShadowsVariable = type;
        EnableFeature(SHADOWS, type == ShadowsTypeEnum.RealTimeShadows);
        FreezeUnlitScenery();
        Dispatch(SettingsUpdated);
    }

    /// <summary>Disables the feature in all materials.</summary>
    [ExecutableCommand(CommandPrefix)]
    public static void DisableProperty(string property) => PBRMaterialManager.Instance.EnableGlobalFeature(property + Off);

    /// <summary>Resets the feature to its original state in all materials.</summary>
    [ExecutableCommand(CommandPrefix)]
    public static void RestoreProperty(string property) => PBRMaterialManager.Instance.DisableGlobalFeature(property + Off);

    [ExecutableCommand(CommandPrefix)]
    public static void EnableNormalmap(bool on) => EnableFeature(NORMALMAP, Applied.Normalmap = on);

    [ExecutableCommand(CommandPrefix)]
    public static void EnableReflections(bool on) => EnableFeature(REFLECTIONS, Applied.Reflections = on);

    [ExecutableCommand(CommandPrefix)]
    public static void EnableBoxCorrection(bool on) => EnableFeature(BOXCORRECTION, Applied.BoxCorrection = on);

    [ExecutableCommand(CommandPrefix)]
    public static void EnableOpticalFlow(bool on) => EnableFeature(OPTICALFLOW, Applied.OpticalFlow = on);

    [ExecutableCommand(CommandPrefix)]
    public static void EnableSpecular(bool on) => EnableFeature(SPECULAR, Applied.Specular = on);

    [ExecutableCommand(CommandPrefix)]
    public static void SetTextureSize(int steps) =>
        Platform.Quality.TextureReduction = Applied.TextureQuality = Math.Max(steps, 0);

    [ExecutableCommand(CommandPrefix)]
    public static string GetTextureSize() => Text(Platform.Quality.TextureReduction);

    [ExecutableCommand(CommandPrefix)]
    public static void ShadowsOff() => Instance.SetShadowType(ShadowsTypeEnum.NoShadows);

    [ExecutableCommand(CommandPrefix)]
    public static void ShadowsFake() => Instance.SetShadowType(ShadowsTypeEnum.FakeShadows);

    [ExecutableCommand(CommandPrefix)]
    public static void ShadowsPcf() => Instance.SetShadowType(ShadowsTypeEnum.RealTimeShadows);

    [ExecutableCommand(CommandPrefix)]
    public static string GetShadows() => Applied.RealShadowsVariable.ToString();

    [ExecutableCommand(CommandPrefix)]
    public static void SetBloom(bool on)
    {
        if (Camera.Main.Alive() && Camera.Main.GetComponent<EngineBloom>() is { } bloom)
            bloom.EngineEnabled = on;
    }

    [ExecutableCommand(CommandPrefix)]
    public static void SetShadowTextureSize(int size)
    {
        Applied.ShadowTextureSize = size;
        LightingManager.Instance?.ResizeShadows(size);
    }

    [ExecutableCommand(CommandPrefix)]
    public static string GetShadowTextureSize() => "Shadow texture size: " + Text(Applied.ShadowTextureSize);

    [ExecutableCommand(CommandPrefix)]
    public static void SetMaxLights(int count)
    {
        LightingManager.MaxLights = Applied.MaxLights = count;
        FreezeUnlitScenery();
    }

    [ExecutableCommand(CommandPrefix)]
    public static string GetMaxLights() => "Max lights " + Text(LightingManager.MaxLights);

    [ExecutableCommand(CommandPrefix)]
    public static void SetObjectDetailReduction(int level) => Applied.ObjectDetailReduction = level;

    [ExecutableCommand(CommandPrefix)]
    public static string GetObjectDetailReduction() => "Object detail level set to " + Text(Applied.ObjectDetailReduction);

    [ExecutableCommand(CommandPrefix)]
    public static void SetMSAA(int samples) => Platform.Quality.SampleCount = Applied.MSAA = samples;

    [ExecutableCommand(CommandPrefix)]
    public static void SetFps(int fps)
    {
        if (Clock.TargetFrameRate != fps)
            Clock.TargetFrameRate = fps;
    }

    [ExecutableCommand(CommandPrefix)]
    public static void SetVsync(int count) => Platform.Quality.VerticalSync = count > 0;

    /// <summary>
    /// Renders the scenery only once if it has neither shadows nor moving lights. Then only the movement by the wind is lost.
    /// </summary>
    private static void FreezeUnlitScenery() =>
        Platform.Quality.FreezesScenery = Applied.RealShadowsVariable != ShadowsTypeEnum.RealTimeShadows
            && Applied.MaxLights <= 0;

    private static void EnableFeature(string feature, bool on)
    {
        if (on)
            RestoreProperty(feature);
        else
            DisableProperty(feature);
    }

    private static string Text(int number) => number.ToString(System.Globalization.CultureInfo.InvariantCulture);
}
