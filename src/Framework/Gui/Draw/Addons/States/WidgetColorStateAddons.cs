using UIState = Gloamcraft.Framework.NComponent.UIState;

namespace Gloamcraft.Framework;

/// <summary>Sets a colour of the widget for each state.</summary>
public abstract class AbstractWidgetColorStateAddon : AbstractAnimatedStateAddon<UIWidget>
{
    [Authored] private Color normalColor = Color.White;
    [Authored] private Color overColor = Color.Green;
    [Authored] private Color downColor = Color.Red;
    [Authored] private Color disabledColor = Color.Grey;
    [Authored] private Color draggedColor = new(1f, 235f / 255f, 4f / 255f);
    [Authored] private Color draggedOverColor = Color.White;

    public Color NormalColor { get => normalColor; set => SetValue(ref normalColor, value, UIState.Normal); }
    public Color OverColor { get => overColor; set => SetValue(ref overColor, value, UIState.Over); }
    public Color DownColor { get => downColor; set => SetValue(ref downColor, value, UIState.Down); }
    public Color DisabledColor { get => disabledColor; set => SetValue(ref disabledColor, value, UIState.Disabled); }
    public Color DraggedColor { get => draggedColor; set => SetValue(ref draggedColor, value, UIState.Dragged); }
    public Color DraggedOverColor { get => draggedOverColor; set => SetValue(ref draggedOverColor, value, UIState.DraggedOver); }

    public override void UpdateState(UIState state)
    {
        if (Target is not { } widget)
            return;
        var start = widget.Color;
        var end = Pick(state, normalColor, overColor, downColor, disabledColor, draggedColor, draggedOverColor);
        if (Animated && NApplication.IsPlaying)
            Change(progress => widget.Color = start + (end - start) * progress);
        else
            Change(_ => widget.SetColorAndPreserveAlpha(end));
    }
}

/// <summary>Changes the text colour of a group's label.</summary>
public class LabelColorStateAddon : AbstractWidgetColorStateAddon
{
    private NLazy<UIWidget?> label;

    public override UIWidget? Target
    {
        get
        {
            if (!label.IsAssigned && MyComponentExists)
                label = (MyComponent as NGroup)?.MainLabel?.Label;
            return label.Value.OrNull();
        }
        set => throw new InvalidOperationException("Cannot set UIWidget for GroupColorStateAddon");
    }
}

/// <summary>Changes the colour of a group's background, or that of the component's own widget.</summary>
public class SpriteColorStateAddon : AbstractWidgetColorStateAddon
{
    private NLazy<UIWidget?> sprite;

    public override UIWidget? Target
    {
        get
        {
            if (!sprite.IsAssigned && MyComponentExists)
                sprite = MyComponent is NGroup { Background: { } background } ? background.Widget : MyComponent.Widget;
            return sprite.Value.OrNull();
        }
        set => throw new InvalidOperationException("Cannot set UIWidget for GroupColorStateAddon");
    }
}

public class CustomWidgetColorStateAddon : AbstractWidgetColorStateAddon
{
    [Authored] private UIWidget? widget;

    public override UIWidget? Target { get => widget.OrNull(); set => SetTarget(ref widget, value); }
}
