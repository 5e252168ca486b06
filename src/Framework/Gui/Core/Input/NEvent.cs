namespace Gloamcraft.Framework;

/// <summary>An event of an input device. Listeners may change it.</summary>
public class NEvent
{
    public int button;

    /// <summary>The movement of the pointer or of the mouse wheel.</summary>
    public Vector2 delta;

    /// <summary>Measured from the top left corner of the screen.</summary>
    public Vector2 mousePosition;
    public GuiEventType type;
    public KeyCode keyCode;

    public NEvent()
    {
    }

    public NEvent(GuiEvent source)
    {
        button = source.Button;
        delta = source.Delta;
        mousePosition = source.MousePosition;
        type = source.Type;
        keyCode = source.KeyCode;
    }

    public override string ToString() =>
        $"Event type - {type}, position - {mousePosition}" + (keyCode == 0 ? "" : $", keycode - {keyCode}");
}
