namespace Gloamcraft.Framework;

/// <summary>The effect of a bar that runs empty. Whoever empties the bar drives its animator.</summary>
public class ProgressBarDrain3D : NComponent6D
{
    [Authored] public StateMachine? ProgressbarDrainAnimator;
}
