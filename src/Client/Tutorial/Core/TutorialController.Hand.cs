using Gloamcraft.Battle;

namespace Gloamcraft.Client;

// The animated hand. All tutorials share one.
public abstract partial class TutorialController
{
    private const float HandSize = 1.2f, PressSeconds = 1f, MoveSeconds = 2f;

    private NComponent? lastHandTarget;
    private DateTime startPointingTime;

    /// <summary>
    /// The component to which this tutorial last moved the hand. If the hand is elsewhere, another tutorial is using it.
    /// </summary>
    private NComponent? shownOn;

    public TutorialHand? Hand
    {
        get => field.OrNull();
        protected set
        {
            if (value == field)
                return;
            field = value;
            Model.DispatchTutorialHandShown(value);
        }
    }

    private bool HoldsHand => Hand is { Visible: true } hand && hand.StartComponent == shownOn;

    /// <summary>The hand moves repeatedly from a component to a position on the battlefield.</summary>
    public TutorialHand ShowHand(NComponent startComponent, NVector2 targetPosition)
    {
        shownOn = startComponent;
        return Hand = TutorialOverlay.ShowHand(startComponent, targetPosition, HandSize, PressSeconds, MoveSeconds);
    }

    /// <summary>
    /// Call this every frame. The hand appears when the same component has been passed for the duration of the delay.
    /// </summary>
    public void ShowHand(NComponent? onComponent, float rotation, float delay, float offsetX = 0, float offsetY = 0)
    {
        if (onComponent != lastHandTarget || onComponent == null)
        {
            lastHandTarget = onComponent;
            startPointingTime = NTime.UtcNow;
        }
        if (!onComponent.Alive() || (NTime.UtcNow - startPointingTime).TotalSeconds < delay)
        {
            HideHand();
            return;
        }

        if (!HoldsHand || shownOn != onComponent)
        {
            shownOn = onComponent;
            Hand = TutorialOverlay.ShowHandWithoutDragging(onComponent, HandSize, PressSeconds, MoveSeconds);
            Hand.Rotation = rotation;
        }

        Hand!.MoveTo(offsetX, offsetY);
    }

    public void HideHand()
    {
        if (HoldsHand)
            TutorialOverlay.HideHand();
        shownOn = null;
    }
}
