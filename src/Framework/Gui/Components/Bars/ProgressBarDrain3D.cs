namespace Gloamcraft.Framework;

/// <summary>The effect of a bar that becomes empty. The code that empties the bar controls the effect's animator.</summary>
public class ProgressBarDrain3D : NComponent6D
{
    [Authored] public StateMachine? ProgressbarDrainAnimator;
}
