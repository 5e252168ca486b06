using System.Linq;

namespace Gloamcraft.Framework;

/// <summary>Sets the shadow map and the point lights for the shaders. It must be on the camera that shows the shadows.</summary>
public sealed partial class LightingManager : PseudoSingleton<LightingManager>
{
    public static readonly Plane GroundPlane = new(Vector3.Up, 0);

    private static readonly string[] PosAttenParam = [.. Enumerable.Range(0, 5).Select(light => "_LightPosAten_" + light)];
    private static readonly string[] LightColorParam = [.. Enumerable.Range(0, 5).Select(light => "_LightColor_" + light)];
    private static readonly string[] LightCountKeyword = ["PBR_LIGHTS_USE_0", "PBR_LIGHTS_USE_1"];
    private static int maxLights = LightCountKeyword.Length - 1;

    /// <summary>A lightmap that is available to all shaders.</summary>
    [Authored] private Texture? lightmap;

    private readonly List<DynamicPointLight> lights = [];
    private int lastLightCount = -1;

    /// <summary>The maximum is 1, because there are only shader keywords for zero lights and one light.</summary>
    public static int MaxLights
    {
        get => maxLights;
        set => maxLights = Math.Clamp(value, 0, LightCountKeyword.Length - 1);
    }

    public void AddLight(DynamicPointLight light)
    {
        if (!lights.Contains(light))
            lights.Add(light);
    }

    public void RemoveLight(DynamicPointLight light) => lights.Remove(light);

    /// <summary>Does nothing, because the engine has no lights of its own.</summary>
    [ExecutableCommand]
    public static string TurnOffAllEngineLights() => "0 Engine lights disabled";

    protected override void EngineAwake()
    {
        base.EngineAwake();
        mainCamera = Camera.Main;
        InitializeShadows();
    }

    protected override void EngineEnable()
    {
        base.EngineEnable();
        ReadShadowMode();
        SafeSubscribe(QualityController.Instance, QualityController.SettingsUpdated, ReadShadowMode);
        if (lightmap.Alive())
            Shader.SetGlobalTexture(LightmapScript.LightmapParam, lightmap);
    }

    /// <summary>Newer lights have priority.</summary>
    protected override void EngineLateUpdate()
    {
        var count = Math.Min(lights.Count, MaxLights);
        if (count != lastLightCount)
        {
            lastLightCount = count;
            PBRMaterialManager.Instance.EnableGlobalFeature(LightCountKeyword[count]);
        }

        for (var i = 0; i < count; i++)
        {
            if (lights[^(i + 1)] is not { } light || !light.Alive())
                continue;
            Shader.SetGlobalVector(PosAttenParam[i], light.PositionParameter);
            Shader.SetGlobalColor(LightColorParam[i], light.LightColor);
        }
    }
}
