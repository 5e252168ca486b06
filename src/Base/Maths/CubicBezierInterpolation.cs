namespace Gloamcraft.Base;

/// <summary>One cubic Bézier segment. The parameter is not clamped.</summary>
public static class CubicBezierInterpolation
{
    public static Vector3 Interpolate(Vector3 start, Vector3 control1, Vector3 control2, Vector3 end, float time)
    {
        var u = 1f - time;
        return u * u * u * start + 3f * u * u * time * control1 + 3f * u * time * time * control2 + time * time * time * end;
    }

    public static Vector2 Interpolate(Vector2 start, Vector2 control1, Vector2 control2, Vector2 end, float time)
    {
        var u = 1f - time;
        return u * u * u * start + 3f * u * u * time * control1 + 3f * u * time * time * control2 + time * time * time * end;
    }

    public static float Interpolate(float start, float control1, float control2, float end, float time)
    {
        var u = 1f - time;
        return u * u * u * start + 3f * u * u * time * control1 + 3f * u * time * time * control2 + time * time * time * end;
    }

    /// <summary>The first derivative.</summary>
    public static Vector3 Velocity(Vector3 start, Vector3 control1, Vector3 control2, Vector3 end, float time)
    {
        var a = -start + 3f * control1 - 3f * control2 + end;
        var b = start - 2f * control1 + control2;
        return 3f * (a * (time * time) + 2f * b * time + (control1 - start));
    }

    public static Vector2 Velocity(Vector2 start, Vector2 control1, Vector2 control2, Vector2 end, float time)
    {
        var a = -start + 3f * control1 - 3f * control2 + end;
        var b = start - 2f * control1 + control2;
        return 3f * (a * (time * time) + 2f * b * time + (control1 - start));
    }

    public static float Velocity(float start, float control1, float control2, float end, float time)
    {
        var a = -start + 3f * control1 - 3f * control2 + end;
        var b = start - 2f * control1 + control2;
        return 3f * (a * (time * time) + 2f * b * time + (control1 - start));
    }

    /// <summary>The second derivative.</summary>
    public static Vector3 Acceleration(Vector3 start, Vector3 control1, Vector3 control2, Vector3 end, float time)
    {
        var a = -start + 3f * control1 - 3f * control2 + end;
        var b = start - 2f * control1 + control2;
        return 6f * (b + a * time);
    }

    public static Vector2 Acceleration(Vector2 start, Vector2 control1, Vector2 control2, Vector2 end, float time)
    {
        var a = -start + 3f * control1 - 3f * control2 + end;
        var b = start - 2f * control1 + control2;
        return 6f * (b + a * time);
    }

    public static float Acceleration(float start, float control1, float control2, float end, float time)
    {
        var a = -start + 3f * control1 - 3f * control2 + end;
        var b = start - 2f * control1 + control2;
        return 6f * (b + a * time);
    }

    /// <summary>A blend from start to end with zero slope at both.</summary>
    public static float SmoothInterpolation(float start, float end, float time) =>
        start * ((1f - time) * (1f - time)) * (2f * time + 1f) + end * (time * time) * (3f - 2f * time);
}
