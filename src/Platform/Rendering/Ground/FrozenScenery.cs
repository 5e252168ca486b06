namespace Gloamcraft.Platform;

/// <summary>
/// Colour and depth of what stands still before a camera, kept for as long as the camera rests. Scenery fills the screen and has
/// half of all triangles; copying it costs a software renderer a tenth of drawing it. A camera that only trembles keeps the
/// picture too: all that it sees is then shifted by whole pixels.
/// </summary>
internal sealed class FrozenScenery(Camera camera)
{
    /// <summary>In units of the world. From further away the shifted picture would show its false perspective.</summary>
    private const float LargestTremble = 0.5f;

    private RenderTarget? picture;
    private Sight now, before;
    private Sight? taken;
    private Matrix4x4 takenViewProjection;

    private bool Rests => now == before;

    /// <summary>False when the scenery must be drawn. Otherwise the view is made to agree with the picture.</summary>
    public bool Restore(ref ViewSettings view, DrawQueue scenery)
    {
        (before, now) = (now, new Sight(camera.Transform.Position, Fingerprint(view.Target, scenery)));
        if (taken is not { } kept || kept.Fingerprint != now.Fingerprint)
            return false;
        if (kept != now && (Rests || (now.Place - kept.Place).Length > LargestTremble))
            return false;
        var focus = now.Place + camera.Transform.Forward * scenery.MeanDistance();
        var (halfWidth, halfHeight) = (view.Target.PixelWidth / 2f, view.Target.PixelHeight / 2f);
        var moved = Project(view.ViewProjection, focus) - Project(takenViewProjection, focus);
        var (x, y) = (Scalar.RoundToInt(moved.x * halfWidth), Scalar.RoundToInt(moved.y * halfHeight));
        Graphics.Device.Copy(picture!, view.Target, x, y);
        view.ViewProjection = Matrix4x4.Translation(new Vector3(x / halfWidth, y / halfHeight)) * takenViewProjection;
        return true;
    }

    /// <summary>The scenery has just been drawn. It is worth keeping when it was the same a frame ago.</summary>
    public void Offer(in ViewSettings view)
    {
        if (!Rests)
            return;
        var (width, height) = (view.Target.PixelWidth, view.Target.PixelHeight);
        picture ??= new RenderTarget(width, height, view.Target.DepthBits, "Frozen scenery");
        if (picture.PixelWidth != width || picture.PixelHeight != height)
            picture.ChangeSize(width, height);
        Graphics.Device.Copy(view.Target, picture, 0, 0);
        (taken, takenViewProjection) = (now, view.ViewProjection);
    }

    public void Release()
    {
        EngineObject.DestroyNow(picture);
        (picture, taken) = (null, null);
    }

    public static int HashOf(in Matrix4x4 matrix)
    {
        var hash = new HashCode();
        foreach (var element in Matrix4x4.Elements(matrix))
            hash.Add(element);
        return hash.ToHashCode();
    }

    /// <summary>Of all that makes the picture, but for the camera's place.</summary>
    private int Fingerprint(RenderTarget target, DrawQueue scenery) => HashCode.Combine(
        target.PixelWidth, target.PixelHeight, HashOf(camera.ProjectionMatrix), camera.Transform.Rotation,
        camera.BackgroundColor, scenery.Fingerprint(), Quality.TextureReduction);

    private static Vector2 Project(in Matrix4x4 viewProjection, Vector3 point)
    {
        var seen = viewProjection * new Vector4(point.x, point.y, point.z, 1);
        return new Vector2(seen.x, seen.y) / seen.w;
    }

    private readonly record struct Sight(Vector3 Place, int Fingerprint);
}
