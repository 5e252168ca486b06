/*
 * Holds the client's camera values, which ClientSettingsProvider loads by type name and keeps
 * until its Clear.
 */
namespace Gloamcraft.Battle;

public partial class CameraSettings : BaseMechanicsSettings
{
    /// <summary>The name of the animation clip.</summary>
    public string? IntroAnimation;

    public AnimationCurve? HandoffCurve;
    public float MaxZoomIn;
    public float MaxZoomOut;
    public float ZoomBounceBackDuration = 4;
    public float PanYLimits;
    public float PanYSpringLimits;
}
