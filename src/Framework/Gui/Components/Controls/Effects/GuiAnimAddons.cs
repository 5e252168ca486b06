namespace Gloamcraft.Framework;

/// <summary>Applies a value that an animation changes to the component in the same frame.</summary>
public abstract class GuiAnimBaseAddon : Addon<NComponent>
{
    [Authored] protected Vector3 value;

    protected override void EngineFieldsAnimated()
    {
        base.EngineFieldsAnimated();
        Apply();
    }

    protected abstract void Apply();
}

public class GuiAnimPosition : GuiAnimBaseAddon
{
    protected override void Apply() => MyComponent.MoveTo(value);
}

/// <summary>
/// Moves the component from its start position to an end position, which is given by offsets or by another component.
/// </summary>
public class GuiAnimRefPosition : GuiAnimBaseAddon
{
    [Authored] private NComponent? referentComponent;
    [Authored] private Pivot pivot;
    [Authored] private float endXOffset;
    [Authored] private float endYOffset;
    private float startX = float.NegativeInfinity;
    private float startY = float.NegativeInfinity;

    /// <summary>Makes the next animation begin at the component's position at that time.</summary>
    public void ResetStartValues() => startX = startY = float.NegativeInfinity;

    protected override void Apply()
    {
        if (float.IsNegativeInfinity(startX) || float.IsNegativeInfinity(startY))
        {
            startX = MyComponent.X;
            startY = MyComponent.Y;
        }
        var end = new Vector2(startX + endXOffset, startY + endYOffset);
        if (referentComponent.Alive())
        {
            var fractions = pivot.ToVector2();
            end = new Vector2(
                referentComponent.X + fractions.x * referentComponent.Width + endXOffset,
                referentComponent.Y + fractions.y * referentComponent.Height + endYOffset);
        }

        MyComponent.MoveTo(Scalar.LerpUnclamped(startX, end.x, value.x), Scalar.LerpUnclamped(startY, end.y, value.y));
    }
}

/// <summary>Clips the component's panel to a fraction of its size, measured from the pivot.</summary>
public class GuiAnimRelClipping : GuiAnimBaseAddon
{
    [Authored] private Pivot pivot;
    private Vector2 pivotVector;
    private PanelAddon? panel;

    protected override void EngineStart()
    {
        base.EngineStart();
        pivotVector = pivot.ToVector2();
        pivotVector.y = -pivotVector.y;
        panel = GetComponent<PanelAddon>();
        if (panel is not { HasClipping: false })
            return;
        EngineLog.Error("GuiAnimRelClipping Addon requires PanelAddon with cliping enabled!", this);
        panel = null;
    }

    protected override void Apply()
    {
        if (!panel.Alive())
            return;
        var width = panel.MyComponent.Width;
        var height = panel.MyComponent.Height;
        var x = Scalar.Clamp01(value.x);
        var y = Scalar.Clamp01(value.y);
        panel.ClippingSize = new Vector4(
            width * pivotVector.x + x * width * (1f - 2f * pivotVector.x) / 2f,
            height * pivotVector.y - y * height * (1f + 2f * pivotVector.y) / 2f,
            x * width, y * height);
    }
}

/// <summary>Rotates the component around its pivot. The angle is in degrees.</summary>
public class GuiAnimRotation : GuiAnimBaseAddon
{
    [Authored] private Pivot pivot;
    private Vector2 pivotVector;

    protected override void EngineStart()
    {
        base.EngineStart();
        pivotVector = pivot.ToVector2();
    }

    protected override void Apply()
    {
        var place = MyComponent.PivotPosition(pivotVector.x, pivotVector.y);
        Transform.Rotation = Quaternion.FromAngles(value);
        MyComponent.SetPivotPosition(place, pivotVector.x, pivotVector.y);
    }
}

public class GuiAnimScale : GuiAnimBaseAddon
{
    [Authored] private Pivot pivot;
    private Vector2 pivotVector;

    protected override void EngineStart()
    {
        base.EngineStart();
        pivotVector = pivot.ToVector2();
    }

    protected override void Apply() => MyComponent.ScaleFromCenter(value, pivotVector.x, pivotVector.y);
}
