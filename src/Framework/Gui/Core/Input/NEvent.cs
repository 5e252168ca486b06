namespace Gloamcraft.Framework;

/// <summary>One thing that a device did. Listeners may change it.</summary>
public class NEvent
{
    public int button;

    /// <summary>The movement, or the wheel's turn.</summary>
    public Vector2 delta;

    /// <summary>From the top left of the screen.</summary>
    public Vector2 mousePosition;
    public GuiEventType type;
    public KeyCode keyCode;

    public NEvent()
    {
    }

    public NEvent(GuiEvent source) =>
        (button, delta, mousePosition, type, keyCode) =
            (source.Button, source.Delta, source.MousePosition, source.Type, source.KeyCode);

    public override string ToString() =>
        $"Event type - {type}, position - {mousePosition}" + (keyCode == 0 ? "" : $", keycode - {keyCode}");
}
