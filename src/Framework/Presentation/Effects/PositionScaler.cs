namespace Gloamcraft.Framework;

/// <summary>Scales the height of its object by a curve over its z position.</summary>
public sealed class PositionScaler : Component
{
    [Authored] private float startZ = 3;
    [Authored] private float endZ = -3;

    /// <summary>The curve begins with the lower z position at 0 and ends with the higher one at 1.</summary>
    [Authored] private AnimationCurve scalingFactor = AnimationCurve.Linear(0, 1, 1, 1);

    protected override void EngineUpdate()
    {
        var t = Scalar.InverseLerp(MathF.Min(startZ, endZ), MathF.Max(startZ, endZ), Transform.Position.z);
        Transform.LocalScale = Transform.LocalScale with { y = scalingFactor.Evaluate(t) };
    }
}
