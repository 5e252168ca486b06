namespace Gloamcraft.BattleView;

/// <summary>
/// From time to time sets one of several animation parameters for one frame. It never selects the same animation twice in a
/// row.
/// </summary>
public sealed class RandomAnimator : Component
{
    private const int None = -1;

    [Authored] private float minTime = 15;
    [Authored] private float maxTime = 45;
    [Authored] private int animationCount;
    [Authored] private string animationIndexName = "animation";

    /// <summary>The sound event for each animation, by index.</summary>
    [Authored] private List<string> audioEvents = [];

    private StateMachine? animator;
    private float timer;
    private int lastAnimation = None;

    public void ResetTime() => timer = Scalar.Lerp(minTime, maxTime, RandomUtil.GetRandomFloat());

    protected override void EngineAwake()
    {
        animator = GetComponentInChildren<StateMachine>();
        ResetTime();
    }

    protected override void EngineUpdate()
    {
        if (lastAnimation != None)
            animator?.SetInteger(animationIndexName, None);
        if ((timer -= Clock.FrameTime) > 0 || animationCount <= 0)
            return;
        lastAnimation = Draw();
        animator?.SetInteger(animationIndexName, lastAnimation);
        if (lastAnimation < audioEvents.Count)
            AudioSystem.PostEvent(audioEvents[lastAnimation]);
        ResetTime();
    }

    private int Draw() => lastAnimation == None || animationCount == 1
        ? RandomUtil.GetRandomInt(0, animationCount - 1)
        : (lastAnimation + RandomUtil.GetRandomInt(1, animationCount - 1)) % animationCount;
}
