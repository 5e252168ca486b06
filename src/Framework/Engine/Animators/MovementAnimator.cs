/*
 * Decides from sampled positions whether its object moves, and calls one of two update methods in
 * the late update. The base call comes first because it may run Sample, which refreshes IsMoving;
 * between samples the last result stays in force.
 */
namespace Gloamcraft.Framework;

/// <summary>Samples the position of its object to detect movement.</summary>
public abstract class MovementAnimator : SampledAnimator
{
    /// <summary>In units per second.</summary>
    [Authored] protected float speedActivationThreshold = 0.2f;

    private Vector3 previousPosition;

    protected bool IsMoving { get; private set; }

    protected override void EngineStart()
    {
        base.EngineStart();
        previousPosition = Transform.Position;
    }

    protected override void EngineLateUpdate()
    {
        base.EngineLateUpdate();
        if (IsMoving)
            OnActiveUpdate();
        else
            OnInactiveUpdate();
    }

    protected override void Sample()
    {
        // Compares distances instead of dividing by time. With the default values, the object must
        // cover more than 0.2 * 0.5 = 0.1 units between two samples.
        IsMoving = Vector3.Distance(Transform.Position, previousPosition) > speedActivationThreshold * sampleTime;
        previousPosition = Transform.Position;
    }

    protected abstract void OnActiveUpdate();

    protected abstract void OnInactiveUpdate();
}
