namespace Gloamcraft.Platform;

public sealed partial class Camera
{
    /// <summary>Converts world coordinates to those of the camera. It looks along -z, as graphics APIs expect it.</summary>
    public Matrix4x4 WorldToCameraMatrix =>
        Matrix4x4.Scaling(new Vector3(1, 1, -1))
        * Matrix4x4.Placement(Transform.Position, Transform.Rotation, Vector3.One).Inverse;

    public Matrix4x4 ProjectionMatrix => orthographic
        ? Matrix4x4.Orthographic(
            -orthographicSize * Aspect, orthographicSize * Aspect, -orthographicSize, orthographicSize, nearClip, farClip)
        : Matrix4x4.Perspective(fieldOfView, Aspect, nearClip, farClip);

    /// <summary>
    /// Returns a position from 0 to 1, measured from the bottom left corner. z is the distance from the camera.
    /// </summary>
    public Vector3 WorldToViewport(Vector3 point)
    {
        // This doesn't use the matrices, because it is called hundreds of times per frame for health bars.
        var seen = Transform.Rotation.Inverse * (point - Transform.Position);
        var height = 2 * HalfHeightAt(seen.z);
        return new Vector3(seen.x / (height * Aspect) + 0.5f, seen.y / height + 0.5f, seen.z);
    }

    public Vector3 ViewportToWorld(Vector3 point)
    {
        var halfHeight = HalfHeightAt(point.z);
        var seen = new Vector3((point.x * 2 - 1) * halfHeight * Aspect, (point.y * 2 - 1) * halfHeight, point.z);
        return Transform.Position + Transform.Rotation * seen;
    }

    /// <summary>Returns a position in pixels, measured from the bottom left corner. z is the distance from the camera.</summary>
    public Vector3 WorldToScreen(Vector3 point) => ViewportToScreen(WorldToViewport(point));
    public Vector3 ScreenToWorld(Vector3 point) => ViewportToWorld(ScreenToViewport(point));
    public Vector3 ScreenToViewport(Vector3 point) => new(point.x / PixelWidth, point.y / PixelHeight, point.z);
    public Vector3 ViewportToScreen(Vector3 point) => new(point.x * PixelWidth, point.y * PixelHeight, point.z);

    /// <summary>Returns a ray through a pixel that begins at the near plane.</summary>
    public Ray ScreenRay(Vector3 point) => ViewportRay(ScreenToViewport(point));

    public Ray ViewportRay(Vector3 point)
    {
        var near = ViewportToWorld(new Vector3(point.x, point.y, nearClip));
        return new Ray(near, ViewportToWorld(new Vector3(point.x, point.y, farClip)) - near);
    }

    private float HalfHeightAt(float distance) =>
        orthographic ? orthographicSize : distance * MathF.Tan(fieldOfView * Scalar.Radians * 0.5f);
}
