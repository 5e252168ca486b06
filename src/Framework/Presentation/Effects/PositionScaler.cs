namespace Gloamcraft.Framework;

/// <summary>Its object is as high as a curve says for its depth in the world.</summary>
public sealed class PositionScaler : Component
{
    [Authored] private float startZ = 3;
    [Authored] private float endZ = -3;

    /// <summary>0 is the nearer of the two depths, 1 the farther.</summary>
    [Authored] private AnimationCurve scalingFactor = AnimationCurve.Linear(0, 1, 1, 1);

    protected override void EngineUpdate()
    {
        var t = Scalar.InverseLerp(MathF.Min(startZ, endZ), MathF.Max(startZ, endZ), Transform.Position.z);
        Transform.LocalScale = Transform.LocalScale with { y = scalingFactor.Evaluate(t) };
    }
}
