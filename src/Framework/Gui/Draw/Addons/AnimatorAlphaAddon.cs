/*
 * Subscribes to the component's alpha changes for the addon's lifetime and writes GlobalAlpha to
 * the "Alpha" parameter, once at the start and then on each change.
 */
namespace Gloamcraft.Framework;

/// <summary>Passes the component's alpha to an animation state machine below it.</summary>
public sealed class AnimatorAlphaAddon : Addon<NComponent>
{
    private StateMachine? animator;

    protected override void EngineStart()
    {
        base.EngineStart();
        MyComponent.OnAlphaChanged += Apply;
        Apply();
    }

    protected override void EngineDestroy()
    {
        if (MyComponentExists)
            MyComponent.OnAlphaChanged -= Apply;
        base.EngineDestroy();
    }

    private void Apply()
    {
        // Searched again while none is alive, so a state machine that is added or replaced later
        // is picked up at the next change.
        if (!animator.Alive())
            animator = SceneObject.GetComponentsInChildren<StateMachine>() is [var first, ..] ? first : null;
        animator.OrNull()?.SetFloat("Alpha", MyComponent.GlobalAlpha);
    }
}
