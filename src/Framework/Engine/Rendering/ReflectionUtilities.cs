namespace Gloamcraft.Framework;

/// <summary>Calculates the camera that renders the reflection in a flat surface.</summary>
public static class ReflectionUtilities
{
    public const int ReflectiveShaderLOD = 600;
    public const int NonReflectiveShaderLOD = 400;

    public static Plane MakeApproximatePlane(Plane a, Plane b) => new((a.normal + b.normal).Normalized, a.distance + b.distance);

    public static void PositionAndRotateReflectionCamera(Camera viewCamera, Plane surface, Camera reflectionCamera)
    {
        var view = viewCamera.Transform;
        reflectionCamera.Transform.Forward = Vector3.Reflect(view.Forward, surface.normal);
        reflectionCamera.Transform.Position = view.Position - 2f * surface.DistanceTo(view.Position) * surface.normal;
    }
}
