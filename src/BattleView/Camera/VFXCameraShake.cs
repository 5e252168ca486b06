namespace Gloamcraft.BattleView;

/// <summary>Shakes the battle's camera for a limited time. Several shakes at the same time are added together.</summary>
public sealed class VFXCameraShake : SceneBehaviourProxy
{
    private const string ShortTemplate = "ArtPrefabs/WizardEffects/ShakeShort";
    private const string BigTemplate = "ArtPrefabs/WizardEffects/ShakeBig";

    private static readonly List<VFXCameraShake> Shakes = [];

    /// <summary>The curve covers one loop, from 0 to 1.</summary>
    [Authored] private AnimationCurve shakeIntensity;

    /// <summary>In radians per second. The curve covers one loop, from 0 to <see cref="baseFrequency"/>.</summary>
    [Authored] private AnimationCurve shakeFrequency;

    [Authored] private float baseFrequency = 25;
    [Authored] private float totalDuration;
    [Authored(Required = true)] private float loopDuration;
    [Authored] private float intensity = 1;
    [Authored] private bool shakeXAxis;
    [Authored] private bool shakeYAxis;

    private float currentProgress;
    private float totalProgress;
    private float shakeTime;

    public static Vector3 TotalShake
    {
        get
        {
            var total = Vector3.Zero;
            foreach (var shake in Shakes)
                total += shake.CurrentShake;
            return total;
        }
    }

    private Vector3 CurrentShake => intensity * shakeIntensity.Evaluate(LoopProgress) * new Vector3(
        shakeXAxis ? -(MathF.Cos(shakeTime) + MathF.Sin(0.8f * shakeTime)) : 0,
        shakeYAxis ? MathF.Sin(shakeTime) + MathF.Cos(0.8f * shakeTime) : 0);

    private float LoopProgress => currentProgress / loopDuration;

    public static void Small() => Explode(ShortTemplate);

    public static void Big() => Explode(BigTemplate);

    public static void Explode(string path)
    {
        var instance = NTools.InstantiateTemplate(null, path);
        if (instance.GetComponent<VFXCameraShake>() is { } shake)
            shake.InvokeAfterSeconds(shake.totalDuration, instance.Destroy);
    }

    protected override void EngineEnable()
    {
        base.EngineEnable();
        Shakes.Add(this);
        currentProgress = totalProgress = shakeTime = 0;
    }

    protected override void EngineDisable()
    {
        Shakes.Remove(this);
        base.EngineDisable();
    }

    protected override void EngineUpdate()
    {
        if (totalDuration < totalProgress)
            EngineEnabled = false;
        currentProgress += Clock.FrameTime;
        totalProgress += Clock.FrameTime;
        shakeTime += Clock.FrameTime * shakeFrequency.Evaluate(LoopProgress * baseFrequency);
        if (loopDuration < currentProgress)
            currentProgress = 0;
    }
}
