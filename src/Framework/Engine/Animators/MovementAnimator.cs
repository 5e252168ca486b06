namespace Gloamcraft.Framework;

/// <summary>Samples the place of its object and knows whether it moves.</summary>
public class MovementAnimator : SceneBehaviourProxy
{
    [Authored] protected float sampleTime = 0.5f;
    [Authored] protected float speedActivationThreshold = 0.2f;

    private Vector3 lastPosition;
    private float time;

    protected bool IsMoving { get; private set; }

    protected override void EngineStart()
    {
        base.EngineStart();
        lastPosition = Transform.Position;
    }

    protected override void EngineLateUpdate()
    {
        Sample();
        if (IsMoving)
            OnActiveUpdate();
        else
            OnInactiveUpdate();
    }

    protected virtual void OnActiveUpdate()
    {
    }

    protected virtual void OnInactiveUpdate()
    {
    }

    private void Sample()
    {
        time += Clock.FrameTime;
        if (time < sampleTime)
            return;
        time = 0f;
        var position = Transform.Position;
        IsMoving = (position - lastPosition).Length > speedActivationThreshold * sampleTime;
        lastPosition = position;
    }
}
