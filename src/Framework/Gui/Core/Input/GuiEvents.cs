namespace Gloamcraft.Framework;

/// <summary>What the pointer does to components. All of it bubbles and can be consumed.</summary>
public static class MouseEvents
{
    /// <summary>The pointer enters or leaves a component; never on touch devices.</summary>
    public static readonly EventType OnHover = EventManager.CreateEventType("OnHover");

    /// <summary>The first button or finger goes down on a component, or is released from it.</summary>
    public static readonly EventType OnPress = EventManager.CreateEventType("OnPress");

    /// <summary>A held pointer is over the pressed component, leaves it, or comes back.</summary>
    public static readonly EventType OnPressHover = EventManager.CreateEventType("OnPressHover");

    /// <summary>Released over the pressed component without a drag.</summary>
    public static readonly EventType OnClick = EventManager.CreateEventType("OnClick");
    public static readonly EventType OnDrag = EventManager.CreateEventType("OnDrag");
    public static readonly EventType OnDragStart = EventManager.CreateEventType("OnDragStart");

    /// <summary>With every release, also of a press that never moved.</summary>
    public static readonly EventType OnDragEnd = EventManager.CreateEventType("OnDragEnd");
    public static readonly EventType OnScroll = EventManager.CreateEventType("OnScroll");

    /// <summary>A press stays still for the hold time, and again every hold period.</summary>
    public static readonly EventType OnHold = EventManager.CreateEventType("OnHold");
    public static readonly EventType OnFocusChange = EventManager.CreateEventType("OnFocusChange");
    public static readonly EventType OnScreenEdgeSwipe = EventManager.CreateEventType("OnScreenEdgeSwipe");
}

public static class TextInputEvents
{
    public static readonly EventType OnFocus = EventManager.CreateEventType("OnTextInputFocused");
    public static readonly EventType OnTextChanged = EventManager.CreateEventType("OnTextChanged");
    public static readonly EventType OnTextSubmitted = EventManager.CreateEventType("OnTextSubmitted");
    public static readonly EventType OnTextInputCancelled = EventManager.CreateEventType("OnInputCancelled");
}

public static class PopupEvents
{
    /// <summary>Raised on a popup's group when the popup is disposed.</summary>
    public static readonly EventType Close = EventManager.CreateEventType("Close Button Clicked");
}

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

    /// <summary>The last step, smoothed.</summary>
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

    /// <summary>False on release.</summary>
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
