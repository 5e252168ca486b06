namespace Gloamcraft.Client;

/// <summary>The hand that shows where to press and where to drag.</summary>
[Shell]
public class TutorialHand : NGroup
{
    public void StartAnimation(Vector2 startPos, Vector2 targetPos, float initialScale, float durationDown, float durationMove) =>
        MoveTo(startPos);
}
