/*
 * Shows a bubble beside an area and fades it in and out. ShowHintAtNComponent passes the
 * component's screen rectangle to ShowHintAtArea, which leaves the layout to
 * ShowHintAtAreaImmediately and then adds the animations. Subclasses take part through
 * OnPopupShow, which runs before the bubble is measured, and UpdateContent, which runs after it is
 * placed and resized. The methods share currentDirection, which selects the visible background and
 * the wider padding.
 */
namespace Gloamcraft.Framework;

/// <summary>A speech bubble that appears next to an area of the screen, on a side where it fits.</summary>
public partial class InPlacePopupGroup : NGroup
{
    public const float FadeInOutAnimationDuration = 0.25f;

    public static readonly Dimension HintArrowsidePadding = new(20f, 2f);
    public static readonly Dimension HintStandardPadding = new(15f, 1.5f);

    [Authored] private NGroup? hintBackgroundArrowLeft;
    [Authored] private NGroup? hintBackgroundArrowRight;
    [Authored] private NGroup? hintBackgroundArrowUp;
    [Authored] private NGroup? hintBackgroundArrowDown;
    /// <summary>
    /// Names the edge that carries the arrow, so Left means that the bubble stands to the right of
    /// the area. It keeps its value until the next showing.
    /// </summary>
    private ArrowDirection currentDirection;

    public ArrowDirection CurrentDirection => currentDirection;

    public void ShowHintAtNComponent(NComponent component, bool animate, ArrowDirection direction = ArrowDirection.Unspecified)
    {
        var area = component.ScreenRect;
        ShowHintAtArea(area.x, area.y, area.width, area.height, animate, direction);
    }

    /// <summary>The area is in pixels, measured from the top left corner of the screen.</summary>
    public void ShowHintAtArea(
        float x, float y, float width, float height, bool animate, ArrowDirection direction = ArrowDirection.Unspecified)
    {
        // A bounce that is stopped midway leaves the bubble at a partial scale, so the scale is
        // reset as well.
        ScalingAnimations.StopScaling(this);
        Transform.LocalScale = Vector3.One;
        ShowHintAtAreaImmediately(x, y, width, height, direction);
        if (!animate)
            return;
        // Skipping the callback keeps a running fade-out from calling Vanish, which would hide the
        // bubble that was just shown.
        StopAllAnimations(skipCallback: true);
        Alpha = 0f;
        AddAnimation01(alpha => Alpha = alpha, EasingFunctions.EaseOutSine, FadeInOutAnimationDuration);
        ScalingAnimations.BounceIn(this, 0.25f, 1f, 0.4f);
    }

    public void ShowHintAtAreaImmediately(
        float x, float y, float width, float height, ArrowDirection direction = ArrowDirection.Unspecified)
    {
        // Receives the requested direction, which may be Unspecified, while currentDirection is
        // still that of the previous showing. An override that resizes the bubble must do so here,
        // because the side and the box size are computed from Width and Height below.
        OnPopupShow(direction);
        var area = new Rect(x, y, width, height);
        var coversScreen = MathUtil.Approximately(width, Screen.Width) && MathUtil.Approximately(height, Screen.Height);
        // An area that covers the screen leaves no room beside it. The direction then stays
        // Unspecified, which centres the bubble and shows no arrow.
        if (direction == ArrowDirection.Unspecified && !coversScreen)
            direction = DetermineHintArrowDirection(area);
        // Has to be set before Padding and ShowArrow are called, as both read it. With actual
        // paddings of 20 and 15, a bubble 200 wide becomes 235 wide for Left and 230 for Up.
        currentDirection = direction;
        var boxWidth = Width + Padding(ArrowDirection.Left) + Padding(ArrowDirection.Right);
        var boxHeight = Height + Padding(ArrowDirection.Up) + Padding(ArrowDirection.Down);
        var place = DetermineHintPosition(area, boxWidth, boxHeight, direction);
        ShowArrow();
        VisibleAndEnabled = true;
        Place(place);
        Resize(boxWidth, boxHeight);
        UpdateContent();
    }

    /// <summary>Hides the bubble. The callback runs when it is hidden, and also if it was not visible.</summary>
    public void HideHint(bool animate, Action? callback = null)
    {
        if (VisibleAndEnabled && animate)
        {
            // Ends an earlier fade without its Vanish, so the callback given to that earlier call
            // does not run.
            StopAllAnimations(skipCallback: true);
            AddAnimation(
                alpha => Alpha = alpha, EasingFunctions.EaseOutSine, 1f, 0f, FadeInOutAnimationDuration, callback: Vanish);
            return;
        }
        Vanish();

        void Vanish()
        {
            // The bubble may have been destroyed during the fade, for example by a scene load. The
            // callback runs even then.
            if (this.Alive())
                VisibleAndEnabled = false;
            callback.CallIfNotNull();
        }
    }

    protected virtual void OnPopupShow(ArrowDirection direction)
    {
    }

    protected virtual void UpdateContent()
    {
    }

    protected override void OnStart()
    {
        base.OnStart();
        SafeSubscribe(Navigation.Instance, Navigation.SceneLoaded, () => SceneObject.Destroy());
    }

    /// <summary>
    /// At most one side gets the arrow padding, and none does while the direction is Unspecified.
    /// </summary>
    private protected float Padding(ArrowDirection side) =>
        currentDirection == side ? HintArrowsidePadding.ActualValue : HintStandardPadding.ActualValue;

    private void ShowArrow()
    {
        Show(hintBackgroundArrowLeft, ArrowDirection.Left);
        Show(hintBackgroundArrowRight, ArrowDirection.Right);
        Show(hintBackgroundArrowUp, ArrowDirection.Up);
        Show(hintBackgroundArrowDown, ArrowDirection.Down);

        void Show(NGroup? background, ArrowDirection direction)
        {
            if (background.Alive())
                background.VisibleEnabledAndIncludeInLayout = direction == currentDirection;
        }
    }

    private void Place(Vector2 place)
    {
        // A parent without a layout does not position its children, so the bubble is moved
        // directly.
        if (!IncludeInLayout || Parent is not { Layout.LayoutType: not LayoutTypes.NoLayout } parent)
        {
            MoveTo(place);
            return;
        }
        if ((LayoutSettings ?? LayoutSettingsUtil.AddAppropriateLayoutSettings(this)) is { } settings)
        {
            // The offsets count from the parent's content area, so its padding is subtracted: a
            // place of 100 with a padding of 10 gives an offset of 90.
            settings.LeftOffset.SetAbsolute(place.x - parent.ContentPaddingLeft);
            settings.TopOffset.SetAbsolute(place.y - parent.ContentPaddingTop);
        }
        parent.ForceResize();
    }
}
