namespace Gloamcraft.Framework;

/// <summary>The direction in which the arrow points. The box is on the opposite side of the target.</summary>
public enum ArrowDirection
{
    Unspecified = 0,
    Left = 1,
    Right = 2,
    Up = 3,
    Down = 4,
}

/// <summary>Says how a component's tooltip is shown.</summary>
public struct TooltipOptions()
{
    public bool FadeIn = true;
    public bool FadeOut = true;
    public ArrowDirection ArrowDirection = ArrowDirection.Unspecified;
    public Pivot LabelPivot = Pivot.Left;
    public float TextMaxWidth = 300f;
}
