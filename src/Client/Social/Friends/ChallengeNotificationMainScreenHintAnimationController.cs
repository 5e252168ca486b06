using static Gloamcraft.Framework.NComponentPosition;

namespace Gloamcraft.Client;

/// <summary>The light effects on the banner, its text and its button.</summary>
public sealed class ChallengeNotificationMainScreenHintAnimationController : ChallengeEffect
{
    /// <summary>The distance of the spark from the corners of the button.</summary>
    private const float Margin = 0.05f;

    [Authored(Required = true)] public SceneObject Root;
    [Authored(Required = true)] public SceneObject RootEnd;
    [Authored(Required = true)] public SceneObject AcceptButtonRoot;
    [Authored(Required = true)] public SceneObject AcceptButtonEnd;
    [Authored(Required = true)] public SceneObject AcceptButtonGlowParticle;
    [Authored] public SceneObject? ChallengeFlareBackground;
    [Authored] public SceneObject? ChallengeFlareDot;

    private NComponent? text;

    public void Init(NComponent banner, NComponent acceptButton, NComponent challengeText)
    {
        text = challengeText;
        Root.Transform.Position = At(banner, TopLeft);
        RootEnd.Transform.Position = At(banner, TopRight);
        AcceptButtonRoot.Transform.Position = At(acceptButton, TopLeft);
        AcceptButtonEnd.Transform.Position = At(acceptButton, TopRight);
        ChallengeFlareBackground?.Transform.Position = At(text);
        MoveParticle(0);
        MoveFlareDot(0);
    }

    /// <summary>The spark is visible only while it moves.</summary>
    public void MoveParticle(float part)
    {
        AcceptButtonGlowParticle.Transform.Position = Vector3.Lerp(
            AcceptButtonRoot.Transform.Position, AcceptButtonEnd.Transform.Position, Margin + (1 - 2 * Margin) * part);
        AcceptButtonGlowParticle.Active = part is > 0 and < 1;
    }

    /// <summary>Moves from right to left.</summary>
    public void MoveFlareDot(float part) => ChallengeFlareDot?.Transform.Position = Between(text!, CenterRight, CenterLeft, part);
}
