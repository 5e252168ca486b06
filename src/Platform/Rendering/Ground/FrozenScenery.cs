namespace Gloamcraft.Platform;

/// <summary>
/// Caches the colour and depth of static scenery while the camera doesn't move. Scenery fills the screen and contains half of all
/// triangles. With a software renderer, copying the cached image takes a tenth of the time for drawing it. The cache is also used
/// while the camera shakes slightly; then the whole image is shifted by full pixels.
/// </summary>
internal sealed class FrozenScenery(Camera camera)
{
    /// <summary>
    /// The maximum movement of the camera in world units. Beyond it, the wrong perspective of the shifted image would be visible.
    /// </summary>
    private const float MaxCameraShake = 0.5f;

    private RenderTarget? picture;
    private CameraState now, before;
    private CameraState? taken;
    private Matrix4x4 takenViewProjection;

    private bool IsUnchanged => now == before;

    /// <summary>Copies the cached image and adapts the view to it. Returns false when the scenery must be drawn.</summary>
    public bool Restore(ref ViewSettings view, DrawQueue scenery)
    {
        before = now;
        now = new CameraState(camera.Transform.Position, Fingerprint(view.Target, scenery));
        if (taken is not { } kept || kept.Fingerprint != now.Fingerprint)
            return false;
        if (kept != now && (IsUnchanged || (now.Place - kept.Place).Length > MaxCameraShake))
            return false;
        var focus = now.Place + camera.Transform.Forward * scenery.MeanDistance();
        var halfWidth = view.Target.PixelWidth / 2f;
        var halfHeight = view.Target.PixelHeight / 2f;
        var moved = Project(view.ViewProjection, focus) - Project(takenViewProjection, focus);
        var x = Scalar.RoundToInt(moved.x * halfWidth);
        var y = Scalar.RoundToInt(moved.y * halfHeight);
        Graphics.Device.Copy(picture!, view.Target, x, y);
        view.ViewProjection = Matrix4x4.Translation(new Vector3(x / halfWidth, y / halfHeight)) * takenViewProjection;
        return true;
    }

    /// <summary>Called when the scenery was drawn. It is cached if it hasn't changed since the last frame.</summary>
    public void Offer(in ViewSettings view)
    {
        if (!IsUnchanged)
            return;
        var width = view.Target.PixelWidth;
        var height = view.Target.PixelHeight;
        picture ??= new RenderTarget(width, height, view.Target.DepthBits, "Frozen scenery");
        if (picture.PixelWidth != width || picture.PixelHeight != height)
            picture.ChangeSize(width, height);
        Graphics.Device.Copy(view.Target, picture, 0, 0);
        taken = now;
        takenViewProjection = view.ViewProjection;
    }

    public void Release()
    {
        EngineObject.DestroyNow(picture);
        picture = null;
        taken = null;
    }

    public static int HashOf(in Matrix4x4 matrix)
    {
        var hash = new HashCode();
        foreach (var element in Matrix4x4.Elements(matrix))
            hash.Add(element);
        return hash.ToHashCode();
    }

    /// <summary>Returns a hash of everything that affects the image, except for the camera's position.</summary>
    private int Fingerprint(RenderTarget target, DrawQueue scenery) => HashCode.Combine(
        target.PixelWidth, target.PixelHeight, HashOf(camera.ProjectionMatrix), camera.Transform.Rotation,
        camera.BackgroundColor, scenery.Fingerprint(), Quality.TextureReduction);

    private static Vector2 Project(in Matrix4x4 viewProjection, Vector3 point)
    {
        var seen = viewProjection * new Vector4(point.x, point.y, point.z, 1);
        return new Vector2(seen.x, seen.y) / seen.w;
    }

    private readonly record struct CameraState(Vector3 Place, int Fingerprint);
}
