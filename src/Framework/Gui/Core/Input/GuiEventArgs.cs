namespace Gloamcraft.Framework;

public class HoverArgs(IEventDispatcher? target, bool isOver, bool bubbles, bool cancelable)
    : EventArgs(target, bubbles, cancelable)
{
    public bool IsOver { get; set; } = isOver;
}

public class PressHoverArgs(IEventDispatcher? target, bool isOver, bool bubbles, bool cancelable)
    : HoverArgs(target, isOver, bubbles, cancelable);

public class PressArgs(IEventDispatcher? target, bool isDown, Vector2 mousePosition, bool bubbles, bool cancelable)
    : EventArgs(target, bubbles, cancelable)
{
    public bool IsDown { get; set; } = isDown;
    public Vector2 MousePosition { get; set; } = mousePosition;
}

public class ClickArgs(IEventDispatcher? target, bool longClick, bool bubbles, bool cancelable)
    : EventArgs(target, bubbles, cancelable)
{
    public bool LongClick { get; set; } = longClick;
}

public class DragArgs(
    IEventDispatcher? target, DragArgs.DragType type, Vector2 delta, Vector2 totalDelta, bool bubbles, bool cancelable)
    : EventArgs(target, bubbles, cancelable)
{
    public enum DragType
    {
        Drag = 0,
        SwipeHorizontal = 1,
        SwipeVertical = 2,
    }

    public DragType Type { get; set; } = type;

    /// <summary>The latest movement after smoothing.</summary>
    public Vector2 Delta { get; set; } = delta;
    public Vector2 TotalDelta { get; set; } = totalDelta;
}

public class ScrollArgs(IEventDispatcher? target, float delta, bool bubbles, bool cancelable)
    : EventArgs(target, bubbles, cancelable)
{
    public float Delta { get; set; } = delta;
}

public class FocusChangedArgs(IEventDispatcher? target, bool inFocus, bool bubbles, bool cancelable)
    : EventArgs(target, bubbles, cancelable)
{
    public bool InFocus { get; set; } = inFocus;
}

public class ScreenEdgeSwipeArgs(
    IEventDispatcher? target, Vector2 delta, Vector2 totalDelta, bool isSwiping, bool bubbles, bool cancelable)
    : EventArgs(target, bubbles, cancelable)
{
    public Vector2 Delta { get; set; } = delta;
    public Vector2 TotalDelta { get; set; } = totalDelta;

    /// <summary>False when the pointer was released.</summary>
    public bool IsSwiping { get; set; } = isSwiping;
}

public class TextChangedArgs(IEventDispatcher? target, string text, bool bubbles, bool cancelable)
    : EventArgs(target, bubbles, cancelable)
{
    public string Text { get; set; } = text;
}

public class TextSubmittedArgs(IEventDispatcher? target, string text, bool valid, bool bubbles, bool cancelable)
    : EventArgs(target, bubbles, cancelable)
{
    public string Text { get; set; } = text;
    public bool Valid { get; set; } = valid;
}

public class PopupEventArgs(IEventDispatcher? target, Popup popup, bool bubbles, bool cancelable)
    : EventArgs(target, bubbles, cancelable)
{
    public Popup Popup { get; set; } = popup;
}
