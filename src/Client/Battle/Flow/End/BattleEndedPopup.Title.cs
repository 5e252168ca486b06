using System.Collections;

namespace Gloamcraft.Client;

// The opening animation: the title appears, light moves over it, and it moves up while the result unfolds below it.
public sealed partial class BattleEndedPopup
{
    private const string Victory = "victory", Defeat = "defeat";
    private const string BandPath = "Textures/BattleEndedPopup/ui_battleEnd_header_bg_";
    private const string FlarePath = "Textures/BattleEndedPopup/ui_battleEnd_vfx_lensFlare_";
    private const string ArrowPath = "Textures/BattleEndedPopup/ui_battleEnd_headerArrow";

    private const float TitleStartScale = 4;
    private const float TitleStartAngle = -6;

    /// <summary>An empty space above the title. It shrinks while the result unfolds.</summary>
    [Authored(Required = true)] private NComponent topCushion;

    [Authored(Required = true)] private NComponent title;
    [Authored(Required = true)] private NComponent titleScale;
    [Authored(Required = true)] private NLocalizedLabel titleLabel;
    [Authored(Required = true)] private UITexture titleBackground;
    [Authored(Required = true)] private UITexture stoneArrowTop;
    [Authored(Required = true)] private UITexture stoneArrowBottom;
    [Authored(Required = true)] private NComponent lensFlareTop;
    [Authored(Required = true)] private NComponent lensFlareBottom;
    [Authored(Required = true)] private NComponent lensFlareAnimatedTop;
    [Authored(Required = true)] private NComponent lensFlareAnimatedBottom;
    [Authored(Required = true)] private NComponent contentHolder;
    [Authored(Required = true)] private NComponent content;

    private readonly List<NAnimation?> opening = [];

    /// <summary>True while the opening animation is running.</summary>
    public bool Animating => opening.Exists(static animation => animation is { IsPlaying: true });

    /// <summary>
    /// The size of the space above the title, relative to the space below it. The title must be below the winner's feet.
    /// </summary>
    private float SpaceAbove => IsForBattleEnd ? 3.4f : 1;

    private NComponent[] Flares => [lensFlareTop, lensFlareBottom, lensFlareAnimatedTop, lensFlareAnimatedBottom];

    /// <summary>Ends all animations immediately in their final state.</summary>
    public void StopAnimations()
    {
        foreach (var animation in (NAnimation?[])[.. opening, .. counting])
            animation?.Stop(false);
        opening.Clear();
        counting.Clear();
        titleLabel.Visible = popupContent.Visible = contentHolder.Visible = true;
        middleContent.Alpha = lensFlareTop.Alpha = lensFlareBottom.Alpha = 1;
        lensFlareAnimatedTop.Alpha = lensFlareAnimatedBottom.Alpha = 0;
    }

    private static void SetRelativeHeight(NComponent component, float share)
    {
        ((NRelativeSettings)component.LayoutSettings!).Height.SetRelative(share);
        component.Parent!.ForceResize();
    }

    private void SetupTitle()
    {
        var mood = IsBlue ? Victory : Defeat;
        titleLabel.KeyTemplate = IsForBattleEnd ? "post_battle_popup_" + mood : "tutorial_battle_battle_popup";
        titleBackground.mainTexture = NResources.Load<Texture>(BandPath + mood);
        stoneArrowTop.mainTexture = stoneArrowBottom.mainTexture = NResources.Load<Texture>(ArrowPath);
        foreach (var flare in Flares)
            flare.Texture!.mainTexture = NResources.Load<Texture>(FlarePath + mood);
    }

    private void HideWhatIsAnimated()
    {
        popupContent.Visible = contentHolder.Visible = chestRenderer.Visible = false;
        foreach (var flare in Flares)
            flare.Alpha = 0;
        SetRelativeHeight(topCushion, SpaceAbove);
        content.Alpha = 0;
    }

    private IEnumerator StartAnimations()
    {
        AnimateTitleFrameOpen(0.3f);
        AnimateTitleScaleIn(0.45f);
        AnimateTitleFrameScaleIn(0.6f);
        if (battleEndArgs is not { HasRewards: true } result)
            yield break;
        yield return new WaitForSeconds(0.325f);
        AnimateLensFlareSwipe(0.35f);
        yield return new WaitForSeconds(0.2f);
        AnimateLensFlareFadeIn(0.15f);
        yield return new WaitForSeconds(0.1f);
        yield return AnimateContentRollOut(0.3f);
        yield return ShowResult(result);
    }

    private void AnimateTitleFrameOpen(float duration)
    {
        var layout = (NRelativeSettings)title.LayoutSettings!;
        var height = layout.Height.Value;
        PostMoodSound("TEXT_APPEAR");
        Open(duration, EasingFunctions.EaseOutSine, part =>
        {
            layout.Height.SetAbsolute(height * part);
            title.Parent!.ForceResize();
        });
    }

    private void AnimateTitleScaleIn(float duration) => Open(duration, EasingFunctions.EaseOutElastic, part =>
    {
        var scale = float.Lerp(TitleStartScale, 1, part);
        titleScale.Transform.LocalScale = new Vector3(scale, scale, 1);
        titleScale.RotateTo(TitleStartAngle * (1 - part));
    });

    /// <summary>Grows the popup from the size of its two arrows to its full size.</summary>
    private void AnimateTitleFrameScaleIn(float duration)
    {
        var layout = (NAspectRatioLayoutSettings)MyComponent.LayoutSettings!;
        float width = layout.MinWidth, height = layout.MinHeight, start = stoneArrowTop.Height + stoneArrowBottom.Height;
        PostMoodSound("LINES_APPEAR");
        Open(duration, EasingFunctions.EaseInSine, part =>
        {
            layout.MinWidth = layout.MaxWidth = float.Lerp(start, width, part);
            layout.MinHeight = layout.MaxHeight = float.Lerp(start, height, part);
            MyComponent.Parent!.ForceResize();
        });
    }

    private void AnimateLensFlareSwipe(float duration)
    {
        PostMoodSound("SHINE_APPEAR");
        Open(duration, EasingFunctions.Linear, part =>
        {
            lensFlareAnimatedTop.Alpha = lensFlareAnimatedBottom.Alpha = 1;
            lensFlareAnimatedTop.LayoutSettings!.CenterHorizontalOffset.SetRelative(0.5f - part);
            lensFlareAnimatedBottom.LayoutSettings!.CenterHorizontalOffset.SetRelative(part - 0.5f);
            lensFlareAnimatedTop.Parent!.ForceResize();
        }, () => lensFlareAnimatedTop.Alpha = lensFlareAnimatedBottom.Alpha = 0);
    }

    private void AnimateLensFlareFadeIn(float duration) =>
        Open(duration, EasingFunctions.EaseOutSine, part =>
            lensFlareTop.Alpha = lensFlareBottom.Alpha = float.Lerp(0.6f, 1, part));

    private IEnumerator AnimateContentRollOut(float duration)
    {
        var layout = contentHolder.LayoutSettings!;
        float top = layout.TopOffset.Value, bottom = layout.BottomOffset.Value;
        // While the holder is closed, its upper and lower edges meet directly below the title.
        var rolledUp = contentHolder.Parent!.Height - topCushion.Height - top;
        var rolledOut = new RoutineSemaphore(1);
        PostMoodSound("MOVE_UP");
        contentHolder.Visible = true;
        Open(duration, EasingFunctions.EaseOutSine, part =>
        {
            SetRelativeHeight(topCushion, SpaceAbove * (1 - part));
            layout.TopOffset.SetAbsolute(topCushion.Height + top);
            layout.BottomOffset.SetAbsolute(float.Lerp(rolledUp, bottom, part));
            contentHolder.Parent.ForceResize();
        }, rolledOut.Notify);
        yield return rolledOut;
    }

    /// <summary>
    /// Adds a step of the opening animation. It shows the value 0 before the first frame is drawn and exactly 1 at the end.
    /// </summary>
    private void Open(float duration, Func<float, float> easing, Action<float> show, Action? onEnd = null)
    {
        show(0);
        opening.Add(AddAnimation01(show, easing, duration, callback: () =>
        {
            show(1);
            onEnd?.Invoke();
        }));
    }
}
