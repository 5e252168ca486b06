namespace Gloamcraft.Client;

/// <summary>Hands the engine's GUI events to listeners by kind and by key, and blocks pointer input on request.</summary>
[Shell]
public partial class InputEventManager
{
    public static bool IsTouchInputDevice => Input.IsTouchDevice;

    /// <summary>A typed text.</summary>
    public class KeyStrokeArgs(IEventDispatcher? target, string text) : EventArgs(target, false, true)
    {
        public string Text { get; set; } = text;
    }
}

[Shell]
public partial class MultiTouchEventManager
{
    public class PinchEventArgs(IEventDispatcher? target, float delta, Vector2 pinchCenter) : EventArgs(target, false, false)
    {
        /// <summary>Change of the distance between the fingers, in pixels.</summary>
        public float Delta { get; set; } = delta;

        /// <summary>From the top left.</summary>
        public Vector2 PinchCenter { get; set; } = pinchCenter;
    }
}
