using Gloamcraft.Battle;

namespace Gloamcraft.Client;

public static partial class TutorialOverlay
{
    public const string HandPath = "UIPrefabs/Tutorial/TutorialHand";

    private static TutorialHand? hand;

    public static TutorialHand ShowHand(
        NComponent startComponent, NVector2 targetPosition, float initialSize, float durationDown, float durationMove)
    {
        FetchHand().StartAnimation(startComponent, targetPosition, initialSize, durationDown, durationMove);
        return hand!;
    }

    public static TutorialHand ShowHand(
        NComponent startComponent, NComponent targetComponent, float initialSize, float durationDown, float durationMove)
    {
        FetchHand().StartAnimation(startComponent, targetComponent, initialSize, durationDown, durationMove);
        return hand!;
    }

    public static TutorialHand ShowHandWithoutDragging(
        Vector2 position, float initialSize, float durationDown, float durationMove)
    {
        FetchHand().StartAnimation(position, position, initialSize, durationDown, durationMove);
        return hand!;
    }

    public static TutorialHand ShowHandWithoutDragging(
        NComponent startComponent, float initialSize, float durationDown, float durationMove)
    {
        FetchHand().StartAnimation(startComponent, (NVector2?)null, initialSize, durationDown, durationMove);
        return hand!;
    }

    public static void HideHand()
    {
        if (!hand.Alive())
            return;
        hand.VisibleAndEnabled = false;
        hand.StopAnimation();
    }

    private static TutorialHand FetchHand()
    {
        hand = hand.OrNull() ?? Create<TutorialHand>(HandPath, Depths.TutorialHand);
        FadeAnimator.StopFading(hand);
        hand.VisibleAndEnabled = true;
        hand.Alpha = 1;
        hand.Rotation = 0;
        hand.MoveTo(0, 0);
        return hand;
    }
}
