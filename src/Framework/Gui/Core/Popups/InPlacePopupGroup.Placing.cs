namespace Gloamcraft.Framework;

public partial class InPlacePopupGroup
{
    /// <summary>Returns the first side on which the bubble fits, or the one with the most space.</summary>
    public ArrowDirection DetermineHintArrowDirection(Rect area)
    {
        var x = area.x + (area.width - Width) / 2f;
        var y = area.y + (area.height - Height) / 2f;
        if (IsHintEntirelyOnScreen(area.x + area.width, y))
            return ArrowDirection.Left;
        if (IsHintEntirelyOnScreen(area.x - Width, y))
            return ArrowDirection.Right;
        if (IsHintEntirelyOnScreen(x, area.y + area.height))
            return ArrowDirection.Up;
        if (IsHintEntirelyOnScreen(x, area.y - Height))
            return ArrowDirection.Down;
        var left = area.x;
        var right = Screen.Width - area.x - area.width;
        var top = area.y;
        var bottom = Screen.Height - area.y - area.height;
        var horizontal = MathF.Min(left, right);
        if (MathF.Min(horizontal, top) > bottom)
            return ArrowDirection.Down;
        if (horizontal > top)
            return ArrowDirection.Up;
        return right < left ? ArrowDirection.Right : ArrowDirection.Left;
    }

    /// <summary>Returns the top left corner of a bubble of this size. The bubble is kept on the screen.</summary>
    public static Vector2 DetermineHintPosition(Rect area, float width, float height, ArrowDirection direction)
    {
        var middle = new Vector2(area.x + (area.width - width) / 2f, area.y + (area.height - height) / 2f);
        var place = direction switch
        {
            ArrowDirection.Unspecified => middle,
            ArrowDirection.Left => new Vector2(area.x + area.width, middle.y),
            ArrowDirection.Right => new Vector2(area.x - width, middle.y),
            ArrowDirection.Up => new Vector2(middle.x, area.y + area.height),
            ArrowDirection.Down => new Vector2(middle.x, area.y - height),
            _ => default,
        };
        place.x = MathF.Max(0f, MathF.Min(place.x, Screen.Width - width));
        // If the bubble is higher than the screen, its top is cut off.
        place.y = MathF.Min(MathF.Max(0f, place.y), Screen.Height - height);
        return place;
    }

    /// <summary>Includes a margin for the arrow and the padding.</summary>
    public bool IsHintEntirelyOnScreen(float x, float y)
    {
        var margin = HintArrowsidePadding.ActualValue + HintStandardPadding.ActualValue;
        return IsEntirelyOnScreen(x - margin, y - margin, Width + 2f * margin, Height + 2f * margin);
    }

    public static bool IsEntirelyOnScreen(float x, float y, float width, float height) =>
        MathUtil.GreaterOrApproximatelyEqual(x, 0f) && MathUtil.GreaterOrApproximatelyEqual(y, 0f)
        && MathUtil.LessOrApproximatelyEqual(x + width, Screen.Width)
        && MathUtil.LessOrApproximatelyEqual(y + height, Screen.Height);
}
