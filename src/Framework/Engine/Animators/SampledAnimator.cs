namespace Gloamcraft.Framework;

/// <summary>Calls <see cref="Sample"/> in the first frame and then once per interval, but at most once per frame.</summary>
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
