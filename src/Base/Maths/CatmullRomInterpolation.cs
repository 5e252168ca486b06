namespace Gloamcraft.Base;

/// <summary>One uniform Catmull-Rom segment: from the second control point to the third.</summary>
public static class CatmullRomInterpolation
{
    public static Vector3 Interpolate(Vector3 control0, Vector3 control1, Vector3 control2, Vector3 control3, float time)
    {
        var a = -control0 + 3f * control1 - 3f * control2 + control3;
        var b = 2f * control0 - 5f * control1 + 4f * control2 - control3;
        var c = control2 - control0;
        return 0.5f * (a * (time * time * time) + b * (time * time) + c * time + 2f * control1);
    }

    public static Vector2 Interpolate(Vector2 control0, Vector2 control1, Vector2 control2, Vector2 control3, float time)
    {
        var a = -control0 + 3f * control1 - 3f * control2 + control3;
        var b = 2f * control0 - 5f * control1 + 4f * control2 - control3;
        var c = control2 - control0;
        return 0.5f * (a * (time * time * time) + b * (time * time) + c * time + 2f * control1);
    }

    public static float Interpolate(float control0, float control1, float control2, float control3, float time)
    {
        var a = -control0 + 3f * control1 - 3f * control2 + control3;
        var b = 2f * control0 - 5f * control1 + 4f * control2 - control3;
        var c = control2 - control0;
        return 0.5f * (a * (time * time * time) + b * (time * time) + c * time + 2f * control1);
    }

    /// <summary>The first derivative.</summary>
    public static Vector3 Velocity(Vector3 control0, Vector3 control1, Vector3 control2, Vector3 control3, float time)
    {
        var a = -control0 + 3f * control1 - 3f * control2 + control3;
        var b = 2f * control0 - 5f * control1 + 4f * control2 - control3;
        var c = control2 - control0;
        return 0.5f * (a * (3f * time * time) + b * (2f * time) + c);
    }

    public static Vector2 Velocity(Vector2 control0, Vector2 control1, Vector2 control2, Vector2 control3, float time)
    {
        var a = -control0 + 3f * control1 - 3f * control2 + control3;
        var b = 2f * control0 - 5f * control1 + 4f * control2 - control3;
        var c = control2 - control0;
        return 0.5f * (a * (3f * time * time) + b * (2f * time) + c);
    }

    public static float Velocity(float control0, float control1, float control2, float control3, float time)
    {
        var a = -control0 + 3f * control1 - 3f * control2 + control3;
        var b = 2f * control0 - 5f * control1 + 4f * control2 - control3;
        var c = control2 - control0;
        return 0.5f * (a * (3f * time * time) + b * (2f * time) + c);
    }

    /// <summary>The second derivative.</summary>
    public static Vector3 Acceleration(Vector3 control0, Vector3 control1, Vector3 control2, Vector3 control3, float time)
    {
        var a = -control0 + 3f * control1 - 3f * control2 + control3;
        var b = 2f * control0 - 5f * control1 + 4f * control2 - control3;
        return 0.5f * (a * (6f * time) + b * 2f);
    }

    public static Vector2 Acceleration(Vector2 control0, Vector2 control1, Vector2 control2, Vector2 control3, float time)
    {
        var a = -control0 + 3f * control1 - 3f * control2 + control3;
        var b = 2f * control0 - 5f * control1 + 4f * control2 - control3;
        return 0.5f * (a * (6f * time) + b * 2f);
    }

    public static float Acceleration(float control0, float control1, float control2, float control3, float time)
    {
        var a = -control0 + 3f * control1 - 3f * control2 + control3;
        var b = 2f * control0 - 5f * control1 + 4f * control2 - control3;
        return 0.5f * (a * (6f * time) + b * 2f);
    }
}
