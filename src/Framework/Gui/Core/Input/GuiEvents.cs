namespace Gloamcraft.Framework;

/// <summary>Pointer events of components. All of them bubble and can be consumed.</summary>
public static class MouseEvents
{
    /// <summary>Raised when the pointer enters or leaves a component. It is never raised on touch devices.</summary>
    public static readonly EventType OnHover = EventManager.CreateEventType("OnHover");

    /// <summary>Raised when the first button or finger is pressed on a component, and when it is released.</summary>
    public static readonly EventType OnPress = EventManager.CreateEventType("OnPress");

    /// <summary>Raised while a button is held, when the pointer leaves the pressed component or returns to it.</summary>
    public static readonly EventType OnPressHover = EventManager.CreateEventType("OnPressHover");

    /// <summary>Raised when the pointer is released over the pressed component without a drag.</summary>
    public static readonly EventType OnClick = EventManager.CreateEventType("OnClick");
    public static readonly EventType OnDrag = EventManager.CreateEventType("OnDrag");
    public static readonly EventType OnDragStart = EventManager.CreateEventType("OnDragStart");

    /// <summary>Raised at every release, even if the pointer has not moved.</summary>
    public static readonly EventType OnDragEnd = EventManager.CreateEventType("OnDragEnd");
    public static readonly EventType OnScroll = EventManager.CreateEventType("OnScroll");

    /// <summary>Raised when a press has not moved for the hold time, and then repeatedly after each hold period.</summary>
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
    /// <summary>Raised on a popup's group when the popup is closed.</summary>
    public static readonly EventType Close = EventManager.CreateEventType("Close Button Clicked");
}
