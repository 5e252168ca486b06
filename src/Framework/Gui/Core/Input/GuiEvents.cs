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
