namespace Gloamcraft.Base;

public static partial class MathUtil
{
    /// <summary>Returns the point where the ray meets the segment. It is null when they don't meet or are parallel.</summary>
    public static Vector2? RayLineSegmentIntersection(Vector2 rayOrigin, Vector2 rayDirection, Vector2 lineFrom, Vector2 lineTo)
    {
        if (lineFrom == rayOrigin)
            return lineFrom;
        var end = rayOrigin + rayDirection;
        var r = rayOrigin - end;
        var s = lineFrom - lineTo;
        var w = lineFrom - rayOrigin;
        if (!(MathF.Abs(r.y / r.x - s.y / s.x) > float.Epsilon))
            return null;
        var h = r.x * s.y - r.y * s.x;
        if (!(MathF.Abs(h) > float.Epsilon))
            return null;
        var alongSegment = (w.y * r.x - w.x * r.y) / h;
        var alongRay = (w.y * s.x - w.x * s.y) / h;
        return alongSegment is >= 0f and <= 1f && alongRay >= 0f ? rayOrigin + alongRay * (end - rayOrigin) : null;
    }

    /// <summary>Returns the distance from B to the line through A and C.</summary>
    public static float ClosestDistance(Vector2 A, Vector2 B, Vector2 C) =>
        (B - C).Length * MathF.Sin(Vector2.Angle(B - C, A - C) * AnglesToRadians);

    public static Vector2 ValueOnLine(Vector2 firstPoint, Vector2 secondPoint, float xValue) => new(
        xValue,
        firstPoint.y + (xValue - firstPoint.x) * (secondPoint.y - firstPoint.y) / (secondPoint.x - firstPoint.x));

    /// <summary>Reaches the target exactly and never divides by zero.</summary>
    public static Vector2 SafeMoveTowards(Vector2 current, Vector2 target, float delta)
    {
        var way = target - current;
        var length = way.Length;
        return delta >= length || Approximately(length, 0f) ? target : current + way / length * delta;
    }

    /// <summary>Returns the distance to the infinite line of the ray, including points behind its origin.</summary>
    public static float DistanceToRay(Ray ray, Vector3 point) => Vector3.Cross(ray.Direction, point - ray.Origin).Length;

    public static Vector3 RandomRangeVector3(Vector3 minVector, Vector3 maxVector)
    {
        var x = Scalar.LerpUnclamped(minVector.x, maxVector.x, RandomUtil.GetRandomFloat());
        var y = Scalar.LerpUnclamped(minVector.y, maxVector.y, RandomUtil.GetRandomFloat());
        return new Vector3(x, y, Scalar.LerpUnclamped(minVector.z, maxVector.z, RandomUtil.GetRandomFloat()));
    }

    /// <summary>Writes the product to <paramref name="result"/>, which must not be one of the operands.</summary>
    public static void Multiply(in Matrix4x4 lhs, in Matrix4x4 rhs, ref Matrix4x4 result)
    {
        result.m00 = lhs.m00 * rhs.m00 + lhs.m01 * rhs.m10 + lhs.m02 * rhs.m20 + lhs.m03 * rhs.m30;
        result.m01 = lhs.m00 * rhs.m01 + lhs.m01 * rhs.m11 + lhs.m02 * rhs.m21 + lhs.m03 * rhs.m31;
        result.m02 = lhs.m00 * rhs.m02 + lhs.m01 * rhs.m12 + lhs.m02 * rhs.m22 + lhs.m03 * rhs.m32;
        result.m03 = lhs.m00 * rhs.m03 + lhs.m01 * rhs.m13 + lhs.m02 * rhs.m23 + lhs.m03 * rhs.m33;
        result.m10 = lhs.m10 * rhs.m00 + lhs.m11 * rhs.m10 + lhs.m12 * rhs.m20 + lhs.m13 * rhs.m30;
        result.m11 = lhs.m10 * rhs.m01 + lhs.m11 * rhs.m11 + lhs.m12 * rhs.m21 + lhs.m13 * rhs.m31;
        result.m12 = lhs.m10 * rhs.m02 + lhs.m11 * rhs.m12 + lhs.m12 * rhs.m22 + lhs.m13 * rhs.m32;
        result.m13 = lhs.m10 * rhs.m03 + lhs.m11 * rhs.m13 + lhs.m12 * rhs.m23 + lhs.m13 * rhs.m33;
        result.m20 = lhs.m20 * rhs.m00 + lhs.m21 * rhs.m10 + lhs.m22 * rhs.m20 + lhs.m23 * rhs.m30;
        result.m21 = lhs.m20 * rhs.m01 + lhs.m21 * rhs.m11 + lhs.m22 * rhs.m21 + lhs.m23 * rhs.m31;
        result.m22 = lhs.m20 * rhs.m02 + lhs.m21 * rhs.m12 + lhs.m22 * rhs.m22 + lhs.m23 * rhs.m32;
        result.m23 = lhs.m20 * rhs.m03 + lhs.m21 * rhs.m13 + lhs.m22 * rhs.m23 + lhs.m23 * rhs.m33;
        result.m30 = lhs.m30 * rhs.m00 + lhs.m31 * rhs.m10 + lhs.m32 * rhs.m20 + lhs.m33 * rhs.m30;
        result.m31 = lhs.m30 * rhs.m01 + lhs.m31 * rhs.m11 + lhs.m32 * rhs.m21 + lhs.m33 * rhs.m31;
        result.m32 = lhs.m30 * rhs.m02 + lhs.m31 * rhs.m12 + lhs.m32 * rhs.m22 + lhs.m33 * rhs.m32;
        result.m33 = lhs.m30 * rhs.m03 + lhs.m31 * rhs.m13 + lhs.m32 * rhs.m23 + lhs.m33 * rhs.m33;
    }

    /// <summary>Transforms a point by the upper three rows of the matrix, without perspective.</summary>
    public static void MultiplyPoint3x4(in Matrix4x4 lhs, in Vector3 rhs, ref Vector3 result) => result = lhs.Point(rhs);
}
