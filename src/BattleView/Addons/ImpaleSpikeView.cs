namespace Gloamcraft.BattleView;

/// <summary>A spike that rises quickly, sinks back and disappears.</summary>
public sealed class ImpaleSpikeView : Component
{
    [Authored] public float Height;
    [Authored] public float Duration;

    private Vector3 initialPosition;
    private float timeSinceStart;

    protected override void EngineStart() => initialPosition = Transform.Position;

    protected override void EngineUpdate()
    {
        timeSinceStart += Clock.FrameTime;
        Transform.Position = initialPosition + Vector3.Up * (EasingFunctions.BallisticCurve(timeSinceStart / Duration) * Height);
        if (timeSinceStart > Duration)
            Destroy(SceneObject);
    }
}
