using static Gloamcraft.Framework.NComponentPosition;

namespace Gloamcraft.Client;

/// <summary>
/// The light on the text of the hint, and the comet that flies from the challenger to the button for the main screen.
/// </summary>
public sealed class ChallengeNotificationHintAnimationContoller : ChallengeEffect
{
    [Authored(Required = true)] public SceneObject DestinationBone;
    [Authored(Required = true)] public SceneObject AvatarCenterBone;
    [Authored(Required = true)] public SceneObject FlareBackground;
    [Authored(Required = true)] public SceneObject FlareDot;
    [Authored(Required = true)] private SceneObject comet;

    public void PlaceBones(NComponent destination, NComponent avatar, NComponent text)
    {
        DestinationBone.Transform.Position = At(destination);
        AvatarCenterBone.Transform.Position = At(avatar);
        FlareBackground.Transform.Position = At(text);
    }

    public void MoveFlareDot(NComponent text, float part) =>
        FlareDot.Transform.Position = Between(text, CenterLeft, CenterRight, part);

    /// <summary>The destination lights up when the comet arrives.</summary>
    public void MoveComet(float part)
    {
        comet.Transform.Position = Vector3.Lerp(AvatarCenterBone.Transform.Position, DestinationBone.Transform.Position, part);
        comet.Active = true;
        DestinationBone.Active = part >= 1;
    }
}
