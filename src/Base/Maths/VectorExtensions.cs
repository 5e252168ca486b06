/*
 * Adds stateless extension methods to vectors and quaternions. They return new values, except
 * InverseScale, which changes the caller's variable through a ref parameter. The Approximately
 * methods differ in kind: those for Vector2 and Vector4 are relative, the one for Vector3 passes
 * to the absolute test in MathUtil, and the one for quaternions looks at an angle. Changing a
 * vector's type can therefore change the outcome of a comparison.
 */
namespace Gloamcraft.Base;

public static class Vector2Extensions
{
    /// <summary>Rotates counter-clockwise.</summary>
    public static Vector2 Rotate(this Vector2 v, float degrees) => v.RotateInRadian(degrees * MathUtil.AnglesToRadians);

    /// <summary>
    /// Expects radians; Rotate converts degrees first. (1, 0) turned by half of pi becomes about
    /// (0, 1).
    /// </summary>
    public static Vector2 RotateInRadian(this Vector2 v, float radian)
    {
        var sine = MathF.Sin(radian);
        var cosine = MathF.Cos(radian);
        return new Vector2(v.x * cosine - v.y * sine, v.x * sine + v.y * cosine);
    }

    /// <summary>Divides the vector in place. A coordinate whose scale is exactly 0 stays the same.</summary>
    public static void InverseScale(this ref Vector2 vector, Vector2 scale)
    {
        // Each axis is checked separately, so (6, 5) with the scale (2, 0) becomes (3, 5) instead
        // of getting an infinite y.
        if (scale.x != 0f)
            vector.x /= scale.x;
        if (scale.y != 0f)
            vector.y /= scale.y;
    }

    /// <summary>
    /// Uses the relative comparison. <see cref="MathUtil.Approximately(Vector2, Vector2)"/> uses an absolute tolerance.
    /// </summary>
    public static bool Approximately(this Vector2 vector, Vector2 otherVector) =>
        Scalar.Approximately(vector.x, otherVector.x) && Scalar.Approximately(vector.y, otherVector.y);

    /// <summary>
    /// Rounds towards negative infinity, so -0.5 becomes -1, where a cast to int would give 0.
    /// </summary>
    public static Vector2 Floor(this Vector2 vector) => new(MathF.Floor(vector.x), MathF.Floor(vector.y));

    public static Vector3 ToVector3(this Vector2 vector, float z = 0f) => new(vector.x, vector.y, z);
}

public static class Vector3Extensions
{
    /// <summary>Returns whether b lies within the angle from a to c. The z coordinates are ignored.</summary>
    public static bool IsBetween(this Vector3 b, Vector3 a, Vector3 c)
    {
        // b must be on the same side of a as c, and on the same side of c as a. For a = (1, 0) and
        // c = (0, 1), b = (1, 1) gives the products 1 and 1 and passes, while b = (-1, 1) gives 1
        // and -1 and fails. A product of 0 passes, so the edges are included.
        return Cross(a, b) * Cross(a, c) >= 0f && Cross(c, b) * Cross(c, a) >= 0f;

        static float Cross(Vector3 p, Vector3 q) => p.x * q.y - p.y * q.x;
    }

    /// <summary>
    /// Compare the result with a squared limit, such as 25 for a distance of 5.
    /// </summary>
    public static float SquaredDistance(this Vector3 point1, Vector3 point2) => (point1 - point2).SquaredLength;

    public static bool Approximately(this Quaternion value, Quaternion otherValue) =>
        Scalar.Approximately(Quaternion.Angle(value, otherValue), 0f);

    public static bool Approximately(this Vector3 value, Vector3 otherValue) => MathUtil.Approximately(value, otherValue);

    public static Vector3 SetX(this Vector3 vector, float newValueForX) => new(newValueForX, vector.y, vector.z);

    public static Vector3 SetY(this Vector3 vector, float newValueForY) => new(vector.x, newValueForY, vector.z);

    public static Vector3 SetZ(this Vector3 vector, float newValueForZ) => new(vector.x, vector.y, newValueForZ);

    public static Vector3 SetXandY(this Vector3 vector, float newValueForX, float newValueForY) =>
        new(newValueForX, newValueForY, vector.z);

    public static Vector3 Floor(this Vector3 vector) =>
        new(MathF.Floor(vector.x), MathF.Floor(vector.y), MathF.Floor(vector.z));

    public static Vector2 ToVector2(this Vector3 vector) => new(vector.x, vector.y);

    public static Vector3 Multiply(this Vector3 vector, Vector3 other) => Vector3.Scale(vector, other);
}

public static class Vector4Extensions
{
    /// <summary>Uses the relative comparison.</summary>
    public static bool Approximately(this Vector4 vector, Vector4 otherVector) => MathUtil.Approximately(vector, otherVector);
}
