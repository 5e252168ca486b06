namespace Gloamcraft.Framework;

/// <summary>
/// Renders the reflection in water or polished stone for the renderer on its object. Where reflections are disabled, only the
/// surface's texture is visible.
/// </summary>
public sealed class WaterMirror : SceneBehaviourProxy
{
    /// <summary>The factor by which the reflection is smaller than the screen. 0 means that only lights are reflected.</summary>
    [Authored] private int reduction = 2;

    private readonly PropertyBlock surface = new();
    private Renderer? water;
    private Camera? mirrorCamera;
    private RenderTarget? picture;

    protected override void EngineAwake()
    {
        base.EngineAwake();
        water = GetComponent<Renderer>();
        water!.Properties = surface;
    }

    protected override void EngineLateUpdate()
    {
        var reflects = QualityController.Instance.AppliedSettings.Reflections && Camera.Main.Alive();
        water!.EngineEnabled = reflects;
        if (reflects && reduction > 0)
            Follow(Camera.Main!);
        mirrorCamera.OrNull()?.EngineEnabled = reflects && !Window.IsMinimised;
    }

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        Destroy(mirrorCamera.OrNull()?.SceneObject);
        Destroy(picture);
    }

    /// <summary>Mirrors the main camera at the ground. The reflection is what this camera shows, upside down.</summary>
    private void Follow(Camera real)
    {
        var width = Math.Max(real.PixelWidth / reduction, 1);
        var height = Math.Max(real.PixelHeight / reduction, 1);
        mirrorCamera = mirrorCamera.OrNull() ?? CreateMirrorCamera(real, width, height);
        if (picture!.PixelWidth != width || picture.PixelHeight != height)
            picture.Resize(width, height, 0);
        var place = real.Transform.Position;
        var forward = real.Transform.Forward;
        mirrorCamera.Transform.Position = new Vector3(place.x, -place.y, place.z);
        mirrorCamera.Transform.Rotation = Quaternion.Look(new Vector3(forward.x, -forward.y, forward.z));
        mirrorCamera.FieldOfView = real.FieldOfView;
        mirrorCamera.NearClip = real.NearClip;
        mirrorCamera.FarClip = real.FarClip;
        mirrorCamera.CullingMask = real.CullingMask;
    }

    /// <summary>Creates the camera for the reflection. It renders before the main camera, which needs its picture.</summary>
    private Camera CreateMirrorCamera(Camera real, int width, int height)
    {
        picture = new RenderTarget(width, height, 24, "Mirror") { IsDeep = true };
        surface.SetTexture(ShaderProperty.Id("_Mirror"), picture);
        var made = new SceneObject("Mirror").AddComponent<Camera>();
        made.Depth = real.Depth - 1;
        made.BackgroundColor = Color.Clear;
        made.Target = picture;
        return made;
    }
}
