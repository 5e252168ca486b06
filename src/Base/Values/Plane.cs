namespace Gloamcraft.Base;

/// <summary>Contains all points p with normal · p + distance = 0.</summary>
public struct Plane(Vector3 normal, float distance)
{
    public Vector3 normal = normal;
    public float distance = distance;

    public static Plane Through(Vector3 point, Vector3 normal)
    {
        normal = normal.Normalized;
        return new Plane(normal, -Vector3.Dot(normal, point));
    }

    /// <summary>Returns the distance from the plane. It is negative behind the plane.</summary>
    public readonly float DistanceTo(Vector3 point) => Vector3.Dot(normal, point) + distance;

    /// <summary>
    /// Calculates the distance at which the ray meets the plane. Returns false for a parallel ray, with a distance of 0, and for
    /// a plane behind the ray, with a negative distance.
    /// </summary>
    public readonly bool Raycast(Ray ray, out float along)
    {
        var slope = Vector3.Dot(ray.Direction, normal);
        along = Scalar.Approximately(slope, 0f) ? 0f : -DistanceTo(ray.Origin) / slope;
        return along > 0f;
    }

    public override readonly string ToString() => $"{normal}, {ValueText.Write(distance)}";
}
