namespace Gloamcraft.Base;

/// <summary>A curve from a content file. It is either the name of an easing function or a list of keys.</summary>
public sealed class NAnimationCurve
{
    public bool isUsingFunction = true;
    public AnimationCurve? curve;
    public string functionName = "Linear";

    private Func<float, float>? function;
    private bool reported;

    public bool IsUsingFunction
    {
        get => isUsingFunction;
        set => isUsingFunction = value;
    }

    public AnimationCurve? Curve => curve;

    public string FunctionName
    {
        get => functionName;
        set
        {
            functionName = value;
            function = null;
            reported = false;
        }
    }

    /// <summary>Null when the name is unknown.</summary>
    public Func<float, float>? Function => function ??= EasingFunctions.Get(functionName);

    public float Evaluete(float t)
    {
        if (!isUsingFunction)
            return curve?.Evaluate(t) ?? 0f;
        if (Function is { } known)
            return known(t);
        if (!reported)
            EngineLog.Error($"There is no easing function '{functionName}'.");
        reported = true;
        return t;
    }
}
