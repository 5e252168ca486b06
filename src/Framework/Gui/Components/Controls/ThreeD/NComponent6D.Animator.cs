/*
 * Switches the 3D object's animator on and off with its renderers; the Object3dRoot setter finds
 * it before UpdateVisibility uses it.
 */
namespace Gloamcraft.Framework;

public partial class NComponent6D
{
    /// <summary>The first animator of the 3D object.</summary>
    public StateMachine? Animator { get; private set; }

    private void FindAnimator() => Animator = Object3dRoot?.GetComponentInChildren<StateMachine>(true);

    private void EnableAnimator(bool enabled)
    {
        if (Animator.Alive())
            Animator.EngineEnabled = enabled;
    }
}
