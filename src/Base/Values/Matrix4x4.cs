using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Gloamcraft.Base;

/// <summary>
/// A matrix for column vectors, with the translation in the last column. It is stored column by column, as graphics APIs expect
/// it.
/// </summary>
[StructLayout(LayoutKind.Sequential)]
public struct Matrix4x4 : IEquatable<Matrix4x4>
{
    public float m00, m10, m20, m30;
    public float m01, m11, m21, m31;
    public float m02, m12, m22, m32;
    public float m03, m13, m23, m33;

    public static Matrix4x4 Identity => new() { m00 = 1f, m11 = 1f, m22 = 1f, m33 = 1f };

    public float this[int row, int column]
    {
        readonly get => Unsafe.Add(ref Unsafe.AsRef(in m00), Index(row, column));
        set => Unsafe.Add(ref m00, Index(row, column)) = value;
    }

    public readonly Vector3 Position => new(m03, m13, m23);

    public readonly Quaternion Rotation => Quaternion.Look(new Vector3(m02, m12, m22), new Vector3(m01, m11, m21));

    /// <summary>The lengths of the three axes. The first one is negative when the matrix mirrors.</summary>
    public readonly Vector3 Scale => new(
        new Vector3(m00, m10, m20).Length * (Mirrors ? -1f : 1f),
        new Vector3(m01, m11, m21).Length,
        new Vector3(m02, m12, m22).Length);

    public readonly bool Mirrors =>
        Vector3.Dot(Vector3.Cross(new Vector3(m00, m10, m20), new Vector3(m01, m11, m21)), new Vector3(m02, m12, m22)) < 0f;

    /// <summary>The inverse matrix. All elements are zero when there is none.</summary>
    public readonly Matrix4x4 Inverse
    {
        get
        {
            // The .NET type is stored row by row, so this inverts the transposed matrix. The result is correct, because it is
            // transposed back.
            ref var source = ref Unsafe.As<Matrix4x4, System.Numerics.Matrix4x4>(ref Unsafe.AsRef(in this));
            return System.Numerics.Matrix4x4.Invert(source, out var inverse)
                ? Unsafe.As<System.Numerics.Matrix4x4, Matrix4x4>(ref inverse)
                : default;
        }
    }

    public readonly Matrix4x4 Transposed
    {
        get
        {
            var result = default(Matrix4x4);
            for (var row = 0; row < 4; row++)
            {
                for (var column = 0; column < 4; column++)
                    result[row, column] = this[column, row];
            }
            return result;
        }
    }

    public static Matrix4x4 Translation(Vector3 offset)
    {
        var result = Identity;
        result.m03 = offset.x;
        result.m13 = offset.y;
        result.m23 = offset.z;
        return result;
    }

    public static Matrix4x4 Scaling(Vector3 scale) => new() { m00 = scale.x, m11 = scale.y, m22 = scale.z, m33 = 1f };

    /// <summary>Creates a matrix that scales, then rotates and then translates.</summary>
    public static Matrix4x4 Placement(Vector3 position, Quaternion rotation, Vector3 scale)
    {
        var right = rotation * new Vector3(scale.x, 0f, 0f);
        var up = rotation * new Vector3(0f, scale.y, 0f);
        var forward = rotation * new Vector3(0f, 0f, scale.z);
        return new Matrix4x4
        {
            m00 = right.x,
            m10 = right.y,
            m20 = right.z,
            m01 = up.x,
            m11 = up.y,
            m21 = up.z,
            m02 = forward.x,
            m12 = forward.y,
            m22 = forward.z,
            m03 = position.x,
            m13 = position.y,
            m23 = position.z,
            m33 = 1f,
        };
    }

    /// <summary>Creates an orthographic projection for a view along -z. Each axis is mapped to the range from -1 to 1.</summary>
    public static Matrix4x4 Orthographic(float left, float right, float bottom, float top, float near, float far) => new()
    {
        m00 = 2f / (right - left),
        m03 = -(right + left) / (right - left),
        m11 = 2f / (top - bottom),
        m13 = -(top + bottom) / (top - bottom),
        m22 = -2f / (far - near),
        m23 = -(far + near) / (far - near),
        m33 = 1f,
    };

    /// <summary>Creates a perspective projection. The field of view is vertical and in degrees.</summary>
    public static Matrix4x4 Perspective(float fieldOfView, float aspect, float near, float far)
    {
        var height = 1f / MathF.Tan(fieldOfView * Scalar.Radians * 0.5f);
        return new Matrix4x4
        {
            m00 = height / aspect,
            m11 = height,
            m22 = -(far + near) / (far - near),
            m23 = -2f * far * near / (far - near),
            m32 = -1f,
        };
    }

    /// <summary>The right matrix is applied first.</summary>
    public static Matrix4x4 operator *(in Matrix4x4 a, in Matrix4x4 b)
    {
        // The .NET type is stored row by row, so the operands must be swapped.
        ref var first = ref Unsafe.As<Matrix4x4, System.Numerics.Matrix4x4>(ref Unsafe.AsRef(in b));
        ref var second = ref Unsafe.As<Matrix4x4, System.Numerics.Matrix4x4>(ref Unsafe.AsRef(in a));
        var result = first * second;
        return Unsafe.As<System.Numerics.Matrix4x4, Matrix4x4>(ref result);
    }

    public static Vector4 operator *(in Matrix4x4 m, Vector4 v) => new(
        m.m00 * v.x + m.m01 * v.y + m.m02 * v.z + m.m03 * v.w,
        m.m10 * v.x + m.m11 * v.y + m.m12 * v.z + m.m13 * v.w,
        m.m20 * v.x + m.m21 * v.y + m.m22 * v.z + m.m23 * v.w,
        m.m30 * v.x + m.m31 * v.y + m.m32 * v.z + m.m33 * v.w);

    /// <summary>Transforms a point without perspective.</summary>
    public readonly Vector3 Point(Vector3 p) => new(
        m00 * p.x + m01 * p.y + m02 * p.z + m03,
        m10 * p.x + m11 * p.y + m12 * p.z + m13,
        m20 * p.x + m21 * p.y + m22 * p.z + m23);

    /// <summary>Transforms a point and divides it by its fourth component.</summary>
    public readonly Vector3 ProjectedPoint(Vector3 p)
    {
        var result = this * new Vector4(p.x, p.y, p.z, 1f);
        return new Vector3(result.x, result.y, result.z) / result.w;
    }

    /// <summary>Transforms a direction, which is rotated and scaled but not moved.</summary>
    public readonly Vector3 Direction(Vector3 d) => new(
        m00 * d.x + m01 * d.y + m02 * d.z,
        m10 * d.x + m11 * d.y + m12 * d.z,
        m20 * d.x + m21 * d.y + m22 * d.z);

    public static bool operator ==(in Matrix4x4 a, in Matrix4x4 b) => a.Equals(b);
    public static bool operator !=(in Matrix4x4 a, in Matrix4x4 b) => !a.Equals(b);

    public readonly bool Equals(Matrix4x4 other) => Elements(in this).SequenceEqual(Elements(in other));
    public override readonly bool Equals(object? obj) => obj is Matrix4x4 other && Equals(other);

    public override readonly int GetHashCode()
    {
        var hash = new HashCode();
        foreach (var element in Elements(in this))
            hash.Add(element);
        return hash.ToHashCode();
    }

    public override readonly string ToString() => string.Join(", ",
        ValueText.Write(m00, m01, m02, m03), ValueText.Write(m10, m11, m12, m13),
        ValueText.Write(m20, m21, m22, m23), ValueText.Write(m30, m31, m32, m33));

    /// <summary>Returns the sixteen elements column by column.</summary>
    public static ReadOnlySpan<float> Elements(in Matrix4x4 matrix) => MemoryMarshal.CreateReadOnlySpan(in matrix.m00, 16);

    private static int Index(int row, int column) =>
        (uint)row < 4 && (uint)column < 4 ? column * 4 + row : throw new IndexOutOfRangeException();
}
