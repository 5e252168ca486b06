namespace Gloamcraft.Framework;

/// <summary>
/// Distorts the camera's picture or removes its colours when an effect requests it. Each request is valid for one frame.
/// </summary>
public sealed class VfxCameraPostProcess : SceneBehaviourProxy
{
    private const string DesaturationStrParam = "_DesaturationStr";

    private Material? distortionMaterial;
    private Material? desaturationMaterial;
    private bool distortionProcessRequested;
    private bool desaturationProcessRequested;

    /// <summary>The instance on the main camera. It is created when it is missing.</summary>
    public static VfxCameraPostProcess Instance =>
        Camera.Main!.GetComponent<VfxCameraPostProcess>() ?? Camera.Main!.SceneObject.AddComponent<VfxCameraPostProcess>();

    public RenderTarget DistortionTexture { get; private set; } = null!;
    public RenderTarget DesaturationTexture { get; private set; } = null!;
    public Camera DistortionCamera { get; private set; } = null!;
    public Camera DesaturationCamera { get; private set; } = null!;

    public bool DistortionProcessRequested
    {
        get => distortionProcessRequested;
        set => EngineEnabled = distortionProcessRequested = value;
    }

    public bool DesaturationProcessRequested
    {
        get => desaturationProcessRequested;
        set => EngineEnabled = desaturationProcessRequested = value;
    }

    public bool PostProcessRequested => distortionProcessRequested || desaturationProcessRequested;

    public Material DistortionMaterial =>
        distortionMaterial.OrNull() ?? (distortionMaterial = CopyOf("Effects/PostProcess/Distortion"));

    public Material DesaturationMaterial =>
        desaturationMaterial.OrNull() ?? (desaturationMaterial = CopyOf("Effects/PostProcess/Desaturation"));

    public float DesaturationIntensity
    {
        get => DesaturationMaterial.GetFloat(DesaturationStrParam);
        set => DesaturationMaterial.SetFloat(DesaturationStrParam, value);
    }

    protected override void EngineAwake()
    {
        base.EngineAwake();
        DistortionTexture = new RenderTarget(Screen.Width / 2, Screen.Height / 2, 0, "Distortion");
        DesaturationTexture = new RenderTarget(Screen.Width / 4, Screen.Height / 4, 0, "Desaturation");
        DistortionCamera = CreateSubCamera(DistortionTexture);
        DesaturationCamera = CreateSubCamera(DesaturationTexture);
        EngineEnabled = false;
    }

    protected override void EngineLateUpdate()
    {
        if (distortionProcessRequested)
            Render(DistortionCamera, new Color(0.5f, 0.5f, 0, 1));
        if (desaturationProcessRequested)
            Render(DesaturationCamera, new Color(0, 0, 0, 1));
    }

    protected override void EngineImageFinished(RenderTarget source, RenderTarget output)
    {
        try
        {
            if (!PostProcessRequested)
                Graphics.Blit(source, output);
            if (distortionProcessRequested)
            {
                DistortionMaterial.SetTexture("_DistortionTexture", DistortionTexture);
                Graphics.Blit(source, output, DistortionMaterial);
                DistortionProcessRequested = false;
            }

            if (desaturationProcessRequested)
            {
                DesaturationMaterial.SetTexture("_MaskTex", DesaturationTexture);
                Graphics.Blit(source, output, DesaturationMaterial);
                DesaturationProcessRequested = false;
            }
        }
        catch (Exception error)
        {
            EngineLog.Error("Exception during post processing: \n" + error.Message);
            Graphics.Blit(source, output);
        }
    }

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        foreach (var owned in new EngineObject?[]
        {
            DistortionTexture, DesaturationTexture, distortionMaterial, desaturationMaterial,
        })
        {
            if (owned.Alive())
                Destroy(owned);
        }
    }

    private static Material CopyOf(string path) => new(NResources.Load<Material>(path)!);

    private Camera CreateSubCamera(RenderTarget target)
    {
        var camera = new SceneObject("SubCam", SceneObject).AddComponent<Camera>();
        camera.EngineEnabled = false;
        camera.Target = target;
        return camera;
    }

    private void Render(Camera camera, Color background)
    {
        var parent = GetComponent<Camera>()!;
        camera.CullingMask = 0;
        camera.FieldOfView = parent.FieldOfView;
        camera.NearClip = parent.NearClip;
        camera.FarClip = parent.FarClip;
        camera.ClearFlags = ClearFlags.Color;
        camera.BackgroundColor = background;
        camera.Render();
    }
}
