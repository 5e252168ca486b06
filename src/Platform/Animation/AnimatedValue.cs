namespace Gloamcraft.Platform;

/// <summary>
/// A value that animation clips change. Several clips add their results with weights, and then the value is written once.
/// </summary>
internal abstract class AnimatedValue(EngineObject target)
{
    protected float Weight { get; private set; }

    public abstract void Add(ClipCurve curve, float time, float weight);

    protected void Count(float weight) => Weight += weight;

    /// <summary>Writes the weighted average if any clip has added a value and the target still exists.</summary>
    public void Apply()
    {
        if (Weight > 0.0001f && target.Alive())
            Write();
        Weight = 0;
        Forget();
    }

    protected abstract void Write();

    protected abstract void Forget();
}

internal sealed class AnimatedPlace(Transform transform, ClipTarget target) : AnimatedValue(transform)
{
    private readonly Vector3 rest = target == ClipTarget.Position ? transform.LocalPosition : transform.LocalScale;
    private Vector3 sum;

    public override void Add(ClipCurve curve, float time, float weight)
    {
        sum += curve.Evaluate(time, rest) * weight;
        Count(weight);
    }

    protected override void Write()
    {
        if (target == ClipTarget.Position)
            transform.LocalPosition = sum / Weight;
        else
            transform.LocalScale = sum / Weight;
    }

    protected override void Forget() => sum = default;
}

internal sealed class AnimatedTurn(Transform transform) : AnimatedValue(transform)
{
    private readonly Vector3 rest = transform.LocalRotation.Angles;
    private Vector4 sum;

    public override void Add(ClipCurve curve, float time, float weight)
    {
        var turn = Quaternion.FromAngles(curve.Evaluate(time, rest));
        var four = new Vector4(turn.x, turn.y, turn.z, turn.w);
        // A quaternion and its negative are the same rotation, so the sign is chosen that allows an average.
        sum += four * (Vector4.Dot(sum, four) < 0 ? -weight : weight);
        Count(weight);
    }

    protected override void Write()
    {
        var length = MathF.Sqrt(Vector4.Dot(sum, sum));
        if (length > 0.0001f)
            transform.LocalRotation = new Quaternion(sum.x / length, sum.y / length, sum.z / length, sum.w / length);
    }

    protected override void Forget() => sum = default;
}

internal sealed class AnimatedFlag(SceneObject sceneObject) : AnimatedValue(sceneObject)
{
    private float sum;

    public override void Add(ClipCurve curve, float time, float weight)
    {
        sum += curve.X!.Evaluate(time) * weight;
        Count(weight);
    }

    protected override void Write()
    {
        var active = sum / Weight > 0.5f;
        if (sceneObject.Active != active)
            sceneObject.Active = active;
    }

    protected override void Forget() => sum = 0;
}

internal sealed class AnimatedField(Component component, Action<Component, float> setter, HashSet<Component> written)
    : AnimatedValue(component)
{
    private float sum;

    public override void Add(ClipCurve curve, float time, float weight)
    {
        sum += curve.X!.Evaluate(time) * weight;
        Count(weight);
    }

    protected override void Write()
    {
        setter(component, sum / Weight);
        written.Add(component);
    }

    protected override void Forget() => sum = 0;
}
