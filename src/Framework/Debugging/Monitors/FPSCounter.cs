/*
 * Divides the frames of an interval by the time they really took, then publishes the result
 * through Fps and FpsUpdated. EngineUpdate does the counting and starts the next interval itself.
 */
namespace Gloamcraft.Framework;

/// <summary>Counts frames and reports the frame rate once per interval of real time.</summary>
public sealed class FPSCounter : SceneBehaviourExtender
{
    [Authored] public float UpdateInterval = 1f;

    private double accumulated, timeleft, lastSample;
    private int frames;

    public event Action<float>? FpsUpdated;

    /// <summary>
    /// Holds this starting value until the first interval ends.
    /// </summary>
    public float Fps { get; private set; } = 15;

    public void ResetMeasuring()
    {
        timeleft = UpdateInterval;
        lastSample = Clock.RealTime;
        frames = 0;
        accumulated = 0;
    }

    protected override void EngineStart() => ResetMeasuring();

    protected override void EngineUpdate()
    {
        var passed = Clock.RealTime - lastSample;
        lastSample += passed;
        frames++;
        timeleft -= passed;
        accumulated += passed;
        if (timeleft > 0)
            return;
        Fps = (float)(frames / accumulated);
        // Adding keeps the overshoot: after 1.02 seconds of a 1 second interval, the next one
        // lasts 0.98.
        timeleft += UpdateInterval;
        frames = 0;
        accumulated = 0;
        FpsUpdated?.Invoke(Fps);
    }
}
