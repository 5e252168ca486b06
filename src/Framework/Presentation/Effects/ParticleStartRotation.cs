namespace Gloamcraft.Framework;

/// <summary>Rotates new particles to the direction in which their object moves.</summary>
public sealed class ParticleStartRotation : Component
{
    private ParticleSystem? particle;
    private Vector3 previousPosition;

    protected override void EngineStart()
    {
        particle = GetComponent<ParticleSystem>();
        previousPosition = Transform.Position;
    }

    protected override void EngineUpdate()
    {
        if (Transform.Position != previousPosition)
            particle?.StartRotation = Quaternion.Look(Transform.Position - previousPosition).Angles.y;
        previousPosition = Transform.Position;
    }
}
