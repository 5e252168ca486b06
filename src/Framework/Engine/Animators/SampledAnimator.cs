namespace Gloamcraft.Framework;

/// <summary>Looks at its object only now and then: in its first frame, and at most once in a frame.</summary>
public abstract class SampledAnimator : SceneBehaviourProxy
{
    [Authored] protected float sampleTime = 0.5f;

    private float timeTillSample;

    public void ResetTimer() => timeTillSample = sampleTime;

    protected override void EngineLateUpdate()
    {
        if ((timeTillSample -= Clock.FrameTime) > 0)
            return;
        Sample();
        timeTillSample += sampleTime;
    }

    protected abstract void Sample();
}
