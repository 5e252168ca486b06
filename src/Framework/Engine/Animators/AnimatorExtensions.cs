namespace Gloamcraft.Framework;

public static class AnimatorExtensions
{
    /// <summary>Starts the state of the first layer on the given layer, from the given fraction of its length.</summary>
    public static void FastForward(this StateMachine animator, float normalizedTime, int layer = 0) =>
        animator.Play(animator.CurrentState().NameHash, layer, normalizedTime);

    /// <summary>Starts the state at a time in seconds. It does nothing when the state has no length.</summary>
    public static void FastForwardToTime(this StateMachine animator, float time, int layer = 0)
    {
        var length = animator.CurrentState().Length;
        if (!MathUtil.Approximately(length, 0f))
            animator.FastForward(time / length, layer);
    }
}
