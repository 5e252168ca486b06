namespace Gloamcraft.Base;

/// <summary>One segment of the uniform cubic B-spline: smooth across segments, but not through its control points.</summary>
public static class BSplineInterpolation
{
    public static Vector3 Interpolate(Vector3 P0, Vector3 P1, Vector3 P2, Vector3 P3, float time)
    {
        var (t2, t3) = (time * time, time * time * time);
        return MathF.Pow(1f - time, 3f) / 6f * P0 + (4f - 6f * t2 + 3f * t3) / 6f * P1
            + (3f * time + 1f + 3f * t2 - 3f * t3) / 6f * P2 + t3 / 6f * P3;
    }

    public static Vector2 Interpolate(Vector2 P0, Vector2 P1, Vector2 P2, Vector2 P3, float time)
    {
        var (t2, t3) = (time * time, time * time * time);
        return MathF.Pow(1f - time, 3f) / 6f * P0 + (4f - 6f * t2 + 3f * t3) / 6f * P1
            + (3f * time + 1f + 3f * t2 - 3f * t3) / 6f * P2 + t3 / 6f * P3;
    }

    public static float Interpolate(float P0, float P1, float P2, float P3, float time)
    {
        var (t2, t3) = (time * time, time * time * time);
        return MathF.Pow(1f - time, 3f) / 6f * P0 + (4f - 6f * t2 + 3f * t3) / 6f * P1
            + (3f * time + 1f + 3f * t2 - 3f * t3) / 6f * P2 + t3 / 6f * P3;
    }

    /// <summary>The first derivative.</summary>
    public static Vector3 Velocity(Vector3 P0, Vector3 P1, Vector3 P2, Vector3 P3, float time)
    {
        var (u, t2) = (1f - time, time * time);
        return u * u * -0.5f * P0 + (9f * t2 - 12f * time) / 6f * P1 + (6f * time + 3f - 9f * t2) / 6f * P2 + t2 * 0.5f * P3;
    }

    public static Vector2 Velocity(Vector2 P0, Vector2 P1, Vector2 P2, Vector2 P3, float time)
    {
        var (u, t2) = (1f - time, time * time);
        return u * u * -0.5f * P0 + (9f * t2 - 12f * time) / 6f * P1 + (6f * time + 3f - 9f * t2) / 6f * P2 + t2 * 0.5f * P3;
    }

    public static float Velocity(float P0, float P1, float P2, float P3, float time)
    {
        var (u, t2) = (1f - time, time * time);
        return u * u * -0.5f * P0 + (9f * t2 - 12f * time) / 6f * P1 + (6f * time + 3f - 9f * t2) / 6f * P2 + t2 * 0.5f * P3;
    }

    /// <summary>The second derivative.</summary>
    public static Vector3 Acceleration(Vector3 P0, Vector3 P1, Vector3 P2, Vector3 P3, float time)
    {
        return (1f - time) * P0 + (18f * time - 12f) / 6f * P1 + (6f - 18f * time) / 6f * P2 + time * P3;
    }

    public static Vector2 Acceleration(Vector2 P0, Vector2 P1, Vector2 P2, Vector2 P3, float time)
    {
        return (1f - time) * P0 + (18f * time - 12f) / 6f * P1 + (6f - 18f * time) / 6f * P2 + time * P3;
    }

    public static float Acceleration(float P0, float P1, float P2, float P3, float time)
    {
        return (1f - time) * P0 + (18f * time - 12f) / 6f * P1 + (6f - 18f * time) / 6f * P2 + time * P3;
    }
}
