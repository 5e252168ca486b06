namespace Gloamcraft.Framework;

/// <summary>Rotates new particles to the direction of the object. The direction is read at intervals.</summary>
public sealed class SimpleParticleRotator : SampledAnimator
{
    [Authored] private Vector3 defaultForward = Vector3.Forward;
    [Authored] private Vector3 defaultUp = Vector3.Up;

    /// <summary>In degrees.</summary>
    [Authored] private float startRotationOffset;

    [Authored] private List<ParticleSystem> particles = [];

    protected override void Sample()
    {
        var heading = (Transform.Forward with { y = 0 }).Normalized;
        var side = Scalar.Sign(Vector3.Dot(Vector3.Cross(defaultUp, defaultForward), heading));
        var rotation = heading == Vector3.Zero ? 0 : startRotationOffset + Vector3.Angle(defaultForward, heading) * side;
        foreach (var system in particles)
            system.StartRotation = rotation;
    }
}
