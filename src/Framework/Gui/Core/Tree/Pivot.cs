namespace Gloamcraft.Framework;

/// <summary>
/// The nine anchor points of a rectangle. Left, Center and Right are also used for the horizontal part alone, and Top, Center and
/// Bottom for the vertical part.
/// </summary>
public enum Pivot
{
    TopLeft = 0,
    Top = 1,
    TopRight = 2,
    Left = 3,
    Center = 4,
    Right = 5,
    BottomLeft = 6,
    Bottom = 7,
    BottomRight = 8,
}

public static class PivotUtil
{
    /// <summary>Returns fractions of the rectangle, measured from its top left corner.</summary>
    public static Vector2 ToVector2(this Pivot pivot) =>
        pivot is >= Pivot.TopLeft and <= Pivot.BottomRight
            ? new Vector2((int)pivot % 3 * 0.5f, (int)pivot / 3 * 0.5f)
            : throw new ArgumentOutOfRangeException(nameof(pivot));

    /// <summary>Returns the top left position that moves the component's pivot to the given position.</summary>
    public static Vector3 GetPosition(NComponent component, Vector3 position, Pivot pivot)
    {
        var fractions = pivot.ToVector2();
        return position + new Vector3(-fractions.x * component.Width, -fractions.y * component.Height);
    }

    public static void MoveComponent(NComponent component, Vector3 position, Pivot pivot) =>
        component.MoveTo(GetPosition(component, position, pivot));

    public static bool IsLeft(this Pivot pivot) => pivot is Pivot.TopLeft or Pivot.Left or Pivot.BottomLeft;

    public static bool IsRight(this Pivot pivot) => pivot is Pivot.TopRight or Pivot.Right or Pivot.BottomRight;

    public static bool IsTop(this Pivot pivot) => pivot is Pivot.TopLeft or Pivot.Top or Pivot.TopRight;

    public static bool IsBottom(this Pivot pivot) => pivot is Pivot.BottomLeft or Pivot.Bottom or Pivot.BottomRight;

    public static Pivot GetHorizontal(this Pivot pivot) =>
        pivot.IsLeft() ? Pivot.Left : pivot.IsRight() ? Pivot.Right : Pivot.Center;

    public static Pivot GetVertical(this Pivot pivot) =>
        pivot.IsTop() ? Pivot.Top : pivot.IsBottom() ? Pivot.Bottom : Pivot.Center;

    public static Pivot Combine(Pivot horizontal, Pivot vertical) => (horizontal, vertical) switch
    {
        (Pivot.Right, Pivot.Top) => Pivot.TopRight,
        (Pivot.Right, Pivot.Bottom) => Pivot.BottomRight,
        (Pivot.Right, _) => Pivot.Right,
        (Pivot.Left, Pivot.Top) => Pivot.TopLeft,
        (Pivot.Left, Pivot.Bottom) => Pivot.BottomLeft,
        (Pivot.Left, _) => Pivot.Left,
        _ => vertical,
    };
}
