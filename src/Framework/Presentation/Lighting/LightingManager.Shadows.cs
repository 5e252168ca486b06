namespace Gloamcraft.Framework;

/// <summary>
/// Renders the shadow map with a separate camera, which covers the part of the ground that the main camera shows.
/// </summary>
public sealed partial class LightingManager
{
    [Authored] private Shader? replacementShader;
    [Authored] private Bounds shadowArea = new(Vector3.Zero, new Vector3(10, 100, 5));
    [Authored] private Camera? shadowCamera;
    [Authored] private bool useShadowCameraScaling = true;

    private RenderTarget? shadowTexture;
    private Camera? mainCamera;

    public bool DisableShadows { get; private set; }

    internal void ResizeShadows(int size)
    {
        if (shadowTexture.Alive() && shadowTexture.Width != size && size > 0)
            shadowTexture.Resize(size, size, 0);
    }

    protected override void EngineBeforeCull(Camera camera)
    {
        if (DisableShadows || !shadowCamera.Alive() || !shadowTexture.Alive() || !replacementShader.Alive())
            return;
        if (useShadowCameraScaling)
            RepositionShadowCamera();
        var toShadow = shadowCamera.ProjectionMatrix;
        // Converts the depth from the range -1 to 1 to the range 0 to 1 of the depth texture.
        for (var column = 0; column < 4; column++)
            toShadow[2, column] = 0.5f * toShadow[2, column] + 0.5f * toShadow[3, column];
        Shader.SetGlobalTexture("_ShadowMap", shadowTexture);
        Shader.SetGlobalMatrix("_World2ShadowCamera", toShadow * shadowCamera.WorldToCameraMatrix);
        shadowCamera.Target = shadowTexture;
        shadowCamera.Render(replacementShader, "RenderType");
    }

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        if (shadowTexture.Alive())
            DestroyNow(shadowTexture);
    }

    private void InitializeShadows()
    {
        if (!shadowCamera.Alive())
            return;
        shadowCamera.EngineEnabled = false;
        var size = Math.Max(QualityController.Instance.AppliedSettings.ShadowTextureSize, 1);
        shadowTexture = new RenderTarget(size, size, 24, "Shadows") { IsDepthPicture = true };
    }

    private void ReadShadowMode() =>
        DisableShadows =
            QualityController.Instance.AppliedSettings.RealShadowsVariable != QualityController.ShadowsTypeEnum.RealTimeShadows;

    /// <summary>
    /// Moves the shadow camera so that it looks at the middle of the visible ground. Its direction and distance stay the same,
    /// and its width is that of the farthest visible edge.
    /// </summary>
    private void RepositionShadowCamera()
    {
        if (!mainCamera.Alive() || !Meets(new Ray(mainCamera.Transform.Position, mainCamera.Transform.Forward), out var focus))
            return;
        var shadow = shadowCamera!.Transform;
        if (Meets(new Ray(shadow.Position, shadow.Forward), out var seen))
            shadow.Position = focus - shadow.Forward * (seen - shadow.Position).Length;
        var left = FarCorner(new Vector3(0, Screen.Height));
        var right = FarCorner(new Vector3(Screen.Width, Screen.Height));
        shadowCamera.OrthographicSize = 0.5f * (right - left).Length;
    }

    /// <summary>Returns the point on the ground at a corner of the screen, limited to the shadow area.</summary>
    private Vector3 FarCorner(Vector3 screenPoint)
    {
        var ray = mainCamera!.ScreenRay(screenPoint);
        if (!Meets(ray, out var corner) || shadowArea.Contains(corner))
            return corner;
        return shadowArea.Raycast(new Ray(corner, -ray.Direction), out var distance) ? corner - ray.Direction * distance : corner;
    }

    private static bool Meets(in Ray ray, out Vector3 point)
    {
        var meets = GroundPlane.Raycast(ray, out var distance);
        point = meets ? ray.At(distance) : Vector3.Zero;
        return meets;
    }
}
