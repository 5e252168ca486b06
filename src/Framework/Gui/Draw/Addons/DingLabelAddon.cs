/*
 * Builds a child component with a label, and animates it until it removes itself. The Ding
 * overloads all end in the last one, which creates the component, sets up its layout and hands the
 * animation values to a new addon. EngineStart then runs Rise from 0 to 1, and the callback at the
 * end destroys the whole scene object, so callers need not clean up.
 */
namespace Gloamcraft.Framework;

/// <summary>A label that rises and fades out, such as one that shows a gain.</summary>
public sealed class DingLabelAddon : Addon<NComponent>
{
    private const int LongestName = 8;

    private UILabel? label;
    private NAnimation? nAnimation;
    private float animationDuration;
    private Dimension animationOffset;

    public UILabel? Label => label;

    public static DingLabelAddon Ding(string text, NGroup parent) => Ding<UILabel>(text, parent);

    public static DingLabelAddon Ding(string text, NGroup parent, DingLabelParameters parameters) =>
        Ding<UILabel>(text, parent, parameters);

    public static DingLabelAddon Ding<TLabel>(string text, NGroup parent)
        where TLabel : UILabel =>
        Ding<TLabel>(text, parent, SkinSettings.Instance.DefaultDingLabelParameters);

    public static DingLabelAddon Ding<TLabel>(string text, NGroup parent, DingLabelParameters parameters)
        where TLabel : UILabel
    {
        // Longer texts are cut to five characters and three dots, so "Level up!" becomes
        // "Level...", which again has eight characters.
        var component =
            parent.SceneObject.AddChild<NComponent>("DingLabel " + (text.Length > LongestName ? text[..5] + "..." : text));
        if (LayoutSettingsUtil.AddAppropriateLayoutSettings(component) is { } settings)
        {
            settings.ShouldLayoutLikeBackground = true;
            settings.LeftOffset.SetAbsolute(-1000f);
            settings.RightOffset.SetAbsolute(-1000f);
            settings.CenterVerticalOffset.SetAbsolute(0f);
            parent.ForceResize();
        }
        else
        {
            // Creation goes on without layout settings. Rise then only fades the label and does
            // not move it.
            EngineLog.Error("DingLabel has to be instantiated in parent with layout.");
        }
        var label = component.SetWidget<TLabel>()!;
        label.Text = text;
        label.Color = parameters.Color;
        label.OriginalFontSize = parameters.FontSize;
        // The duration and offset must be in place before EngineStart reads them for the
        // animation.
        var ding = component.SceneObject.AddComponent<DingLabelAddon>();
        ding.label = label;
        ding.animationDuration = parameters.AnimationDuration;
        ding.animationOffset = parameters.AnimationOffset;
        return ding;
    }

    protected override void EngineStart()
    {
        base.EngineStart();
        nAnimation = AddAnimation01(
            Rise, EasingFunctions.EaseOutSine, animationDuration, duration: animationDuration,
            callback: () => SceneObject.Destroy());
    }

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        // The callback destroys this scene object, which is already being destroyed here, so it is
        // skipped.
        NAnimator.StopAndClearAnimation(ref nAnimation, skipCallback: true);
    }

    /// <summary>
    /// With an offset of 40, a progress of 0.5 gives an alpha of 0.5 and a vertical offset of -20.
    /// The parent must lay out again for the new offset to show.
    /// </summary>
    private void Rise(float progress)
    {
        MyComponent.Alpha = 1f - progress;
        if (MyComponent.LayoutSettings is not { } settings)
            return;
        settings.CenterVerticalOffset.SetAbsolute(-animationOffset.ActualValue * progress);
        MyComponent.Parent?.ForceResize();
    }
}
