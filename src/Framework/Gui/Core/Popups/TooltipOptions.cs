namespace Gloamcraft.Framework;

/// <summary>Where an arrow points. The box stands on the other side of the target.</summary>
public enum ArrowDirection
{
    Unspecified = 0,
    Left = 1,
    Right = 2,
    Up = 3,
    Down = 4,
}

/// <summary>How a component's tooltip is shown.</summary>
public struct TooltipOptions()
{
    public bool FadeIn = true;
    public bool FadeOut = true;
    public ArrowDirection ArrowDirection = ArrowDirection.Unspecified;
    public Pivot LabelPivot = Pivot.Left;
    public float TextMaxWidth = 300f;
}
