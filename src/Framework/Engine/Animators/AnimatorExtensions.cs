namespace Gloamcraft.Framework;

public static class AnimatorExtensions
{
    /// <summary>Plays the state of the first layer on the given layer, from a part of its length on.</summary>
    public static void FastForward(this StateMachine animator, float normalizedTime, int layer = 0) =>
        animator.Play(animator.CurrentState().NameHash, layer, normalizedTime);

    /// <summary>The same from a time in seconds on; nothing for a state without length.</summary>
    public static void FastForwardToTime(this StateMachine animator, float time, int layer = 0)
    {
        var length = animator.CurrentState().Length;
        if (!MathUtil.Approximately(length, 0f))
            animator.FastForward(time / length, layer);
    }
}
