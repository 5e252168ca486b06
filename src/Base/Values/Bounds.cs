namespace Gloamcraft.Base;

/// <summary>An axis-aligned box.</summary>
public struct Bounds(Vector3 center, Vector3 size) : IEquatable<Bounds>
{
    public Vector3 center = center;

    /// <summary>Half of the size.</summary>
    public Vector3 extents = size * 0.5f;

    public Vector3 Size
    {
        readonly get => extents * 2f;
        set => extents = value * 0.5f;
    }

    public readonly Vector3 Min => center - extents;
    public readonly Vector3 Max => center + extents;

    public static Bounds Between(Vector3 min, Vector3 max) => new((min + max) * 0.5f, max - min);

    /// <summary>Enlarges the box so that it contains the point.</summary>
    public void Encapsulate(Vector3 point) => this = Between(Vector3.Min(Min, point), Vector3.Max(Max, point));

    public void Encapsulate(Bounds other) => this = Between(Vector3.Min(Min, other.Min), Vector3.Max(Max, other.Max));

    public readonly bool Contains(Vector3 point) =>
        MathF.Abs(point.x - center.x) <= extents.x
        && MathF.Abs(point.y - center.y) <= extents.y
        && MathF.Abs(point.z - center.z) <= extents.z;

    /// <summary>
    /// Calculates the distance at which the ray enters the box. It is 0 when the ray starts inside. Returns false when the ray
    /// misses the box.
    /// </summary>
    public readonly bool Raycast(Ray ray, out float along)
    {
        Vector3 low = Min, high = Max;
        along = 0f;
        var leaves = float.PositiveInfinity;
        return Cut(ray.Origin.x, ray.Direction.x, low.x, high.x, ref along, ref leaves)
            && Cut(ray.Origin.y, ray.Direction.y, low.y, high.y, ref along, ref leaves)
            && Cut(ray.Origin.z, ray.Direction.z, low.z, high.z, ref along, ref leaves);
    }

    /// <summary>Returns the bounding box of this box after a transformation.</summary>
    public readonly Bounds Transformed(in Matrix4x4 matrix)
    {
        var half = new Vector3(
            MathF.Abs(matrix.m00) * extents.x + MathF.Abs(matrix.m01) * extents.y + MathF.Abs(matrix.m02) * extents.z,
            MathF.Abs(matrix.m10) * extents.x + MathF.Abs(matrix.m11) * extents.y + MathF.Abs(matrix.m12) * extents.z,
            MathF.Abs(matrix.m20) * extents.x + MathF.Abs(matrix.m21) * extents.y + MathF.Abs(matrix.m22) * extents.z);
        return new Bounds(matrix.Point(center), half * 2f);
    }

    public static bool operator ==(Bounds a, Bounds b) => a.center == b.center && a.extents == b.extents;
    public static bool operator !=(Bounds a, Bounds b) => !(a == b);

    public readonly bool Equals(Bounds other) => center.Equals(other.center) && extents.Equals(other.extents);
    public override readonly bool Equals(object? obj) => obj is Bounds other && Equals(other);
    public override readonly int GetHashCode() => HashCode.Combine(center, extents);
    public override readonly string ToString() => $"{center}, {Size}";

    /// <summary>Limits a part of a ray to the range between two parallel planes.</summary>
    private static bool Cut(float origin, float direction, float low, float high, ref float enters, ref float leaves)
    {
        if (direction == 0f)
            return origin >= low && origin <= high;
        float a = (low - origin) / direction, b = (high - origin) / direction;
        enters = MathF.Max(enters, MathF.Min(a, b));
        leaves = MathF.Min(leaves, MathF.Max(a, b));
        return enters <= leaves;
    }
}
