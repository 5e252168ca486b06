/*
 * Turns a target area and a measured content size into the place, size and background of the hint
 * box. For a text, ShowText has to run before PlaceBox, which reads the content's width and
 * height. PlaceBox picks a side with GetValidDirection, shifts the box with KeepOnScreen and
 * applies the result through ShowBackground, PlaceGroup and PlaceContent. A direction names the
 * edge of the box that carries the arrow, so Left puts the box to the right of the target.
 */
namespace Gloamcraft.Framework;

/// <summary>
/// Selects the side of the target on which the hint fits, and keeps the hint on the screen while its arrow points at the target.
/// </summary>
public abstract partial class PointingOverlay
{
    /// <summary>
    /// Returns the first preferred direction for which the content and its arrow fit on the screen. If there is none, the hint is
    /// placed to the left of the area.
    /// </summary>
    public ArrowDirection GetValidDirection(Rect area, float width, float height, IEnumerable<ArrowDirection> preferred)
    {
        var directions = new List<ArrowDirection>(preferred);
        // The defaults come after the caller's choices, so they decide when those have no room or
        // are Unspecified, which the switch below rejects.
        directions.AddRange(defaultPreferredDirections);
        var arrows = 2f * HintArrowsidePadding.ActualValue;
        foreach (var direction in directions)
        {
            // Tests only the axis along which the arrow points, as KeepOnScreen corrects the other
            // one. On a screen 1000 wide, with an area from 700 to 800, content 200 wide and a
            // padding of 20, Left fails because 200 is not more than 240, and Right passes because
            // 700 is.
            var hasRoom = direction switch
            {
                ArrowDirection.Left => Screen.Width - (area.x + area.width) > width + arrows,
                ArrowDirection.Right => area.x > width + arrows,
                ArrowDirection.Up => Screen.Height - (area.y + area.height) > height + arrows,
                ArrowDirection.Down => area.y > height + arrows,
                _ => false,
            };
            if (hasRoom)
                return direction;
        }
        return ArrowDirection.Right;
    }

    private void PlaceBox(
        NComponent content, Rect area, ArrowDirection direction, IEnumerable<ArrowDirection>? fallbackDirections)
    {
        var preferred = new List<ArrowDirection> { direction };
        preferred.AddRange(fallbackDirections ?? []);
        var side = GetValidDirection(area, content.Width, content.Height, preferred);
        var left = Padding(side == ArrowDirection.Left);
        var top = Padding(side == ArrowDirection.Up);
        var width = left + Padding(side == ArrowDirection.Right) + content.Width;
        var height = top + Padding(side == ArrowDirection.Down) + content.Height;
        var place = side switch
        {
            ArrowDirection.Left => new Vector2(area.x + area.width, area.y + (area.height - height) / 2f),
            ArrowDirection.Right => new Vector2(area.x - width, area.y + (area.height - height) / 2f),
            ArrowDirection.Up => new Vector2(area.x + (area.width - width) / 2f, area.y + area.height),
            _ => new Vector2(area.x + (area.width - width) / 2f, area.y - height),
        };
        var background = BackgroundOf(side);
        // The box is centred on the target along this axis and may overhang the screen there. The
        // lambda selects the dimension of the two background parts that runs along the same axis.
        if (side is ArrowDirection.Up or ArrowDirection.Down)
            place.x = KeepOnScreen(place.x, width, Screen.Width, background, static settings => ref settings.Width);
        else
            place.y = KeepOnScreen(place.y, height, MyComponent.Height, background, static settings => ref settings.Height);
        ShowBackground(background);
        PlaceGroup(place.x, place.y, width, height);
        PlaceContent(content, left, top);
    }

    private static float Padding(bool hasArrow) => hasArrow ? HintArrowsidePadding.ActualValue : HintStandardPadding.ActualValue;

    /// <summary>
    /// Returns a reference, so that SetLength changes the width or height inside the settings and
    /// not a copy.
    /// </summary>
    private delegate ref NLayoutSize LengthOf(NRelativeSettings settings);

    /// <summary>Moves the hint back onto the screen along one axis, and moves its arrow in the opposite direction.</summary>
    private static float KeepOnScreen(float place, float length, float available, HintComponent? background, LengthOf lengthOf)
    {
        var arrow = HintArrowsidePadding.ActualValue;
        float? first = null, second = null;
        if (MathUtil.LessAndNotApproximatelyEqual(place, 0f))
        {
            // A centred arrow starts at (length - arrow) / 2, and the overhang is taken from that.
            // A place of -30, a length of 200 and an arrow of 20 give 60, so the arrow still
            // starts at 60 on the screen after the box has moved to 0.
            first = place + (length - arrow) / 2f;
            place = 0f;
        }
        else if (MathUtil.GreaterAndNotApproximatelyEqual(place + length, available))
        {
            // The same from the far end. With 1000 available, a place of 850, a length of 200 and
            // an arrow of 20, the second part gets 40 and the box moves to 800, so the arrow still
            // ends at 960.
            second = available - place - (length + arrow) / 2f;
            place = available - length;
        }
        // Both parts are written even when their length is null, because an earlier hint may have
        // left an absolute length in them.
        SetLength(background?.FirstHalf, first, lengthOf);
        SetLength(background?.SecondHalf, second, lengthOf);
        return place;
    }

    private static void SetLength(NComponent? half, float? length, LengthOf lengthOf)
    {
        if (half?.LayoutSettings is not NRelativeSettings settings)
            return;
        // A target close to the edge of the screen can give a negative length. It becomes 0, and
        // the arrow stops at the end of the box.
        if (length is { } pixels)
            lengthOf(settings).SetAbsolute(MathF.Max(0f, pixels));
        else
            lengthOf(settings).SetRelative(1f);
    }

    private HintComponent? BackgroundOf(ArrowDirection direction) => direction switch
    {
        ArrowDirection.Left => hintBackgroundArrowLeft,
        ArrowDirection.Right => hintBackgroundArrowRight,
        ArrowDirection.Up => hintBackgroundArrowUp,
        _ => hintBackgroundArrowDown,
    };

    private void ShowBackground(NComponent? shown)
    {
        foreach (var background in new[]
            {
                hintBackgroundGeneral, hintBackgroundArrowLeft, hintBackgroundArrowRight, hintBackgroundArrowUp,
                hintBackgroundArrowDown,
            })
        {
            // A background missing from the template is skipped.
            if (background.Alive())
                background.VisibleEnabledAndIncludeInLayout = ReferenceEquals(background, shown);
        }
    }

    private void PlaceGroup(float x, float y, float width, float height)
    {
        var group = hintGroup!;
        group.VisibleAndEnabled = true;
        if ((group.LayoutSettings ?? LayoutSettingsUtil.AddAppropriateLayoutSettings(group)) is { } settings)
        {
            settings.LeftOffset.SetAbsolute(x);
            settings.TopOffset.SetAbsolute(y);
        }
        group.Parent?.ForceResize();
        group.ResizeThatIgnoresApproximatelyChecks(width, height);
    }

    private void PlaceContent(NComponent content, float left, float top)
    {
        if (LayoutSettingsUtil.AddAppropriateLayoutSettings(content) is { } settings)
        {
            settings.LeftOffset.SetAbsolute(left);
            settings.TopOffset.SetAbsolute(top);
        }
        hintGroup!.ForceResize();
    }

    /// <summary>
    /// Runs before a new hint is shown and after one is hidden. The label is reused and only made
    /// invisible, while a renderer is instantiated for a single hint and therefore destroyed.
    /// </summary>
    private void ResetContent()
    {
        if (hintLabel.Alive())
            hintLabel.VisibleEnabledAndIncludeInLayout = false;
        if (shownHintRenderer.Alive())
            shownHintRenderer.SceneObject.Destroy();
        shownHintRenderer = null;
    }

    private void ShowRoot()
    {
        MyComponent.VisibleAndEnabled = true;
        if (MathUtil.Approximately(MyComponent.Alpha, 0f))
            MyComponent.Alpha = 1f;
    }

    private void ShowText(string text, Pivot pivot, float maxWidth)
    {
        ShowRoot();
        var label = hintLabel!.Label!;
        label.pivot = pivot;
        label.MaxWidth = maxWidth;
        label.Text = text;
        hintLabel.VisibleEnabledAndIncludeInLayout = true;
        // Without this the width and height read below could still be those of the previous text.
        label.ProcessTextImmediately();
        var width = hintLabel.Width;
        var height = hintLabel.Height;
        if (height <= width * LabelMaxRatio)
            return;
        // Keeps the area of the text and solves for a height of LabelMaxRatio times the width. A
        // text of 100 by 300 gets a maximum width of sqrt(30000 / 1.2), about 158, and becomes
        // about 190 high. The result may exceed maxWidth.
        label.MaxWidth = MathF.Sqrt(width * height / LabelMaxRatio);
        label.ProcessTextImmediately();
    }
}
