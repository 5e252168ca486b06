using System.Text;

namespace Gloamcraft.Platform;

/// <summary>
/// A text being typed. A desktop has real keys, so this shows nothing: they edit the text of the one that is open.
/// </summary>
public sealed class OnScreenKeyboard
{
    private static OnScreenKeyboard? open;

    private readonly bool multiline;
    private string text;
    private bool active = true;

    private OnScreenKeyboard(string text, OnScreenKeyboardType type, bool multiline)
    {
        this.text = text;
        this.multiline = multiline;
        Kind = type;
    }

    /// <summary>Whether the keyboard's own input line stays hidden; there is none here.</summary>
    public static bool HideInput { get; set; }

    public OnScreenKeyboardType Kind { get; }

    public string Text
    {
        get => text;
        set => text = value ?? "";
    }

    /// <summary>The player finished with Enter.</summary>
    public bool Done { get; private set; }

    /// <summary>The player left with Escape.</summary>
    public bool WasCanceled { get; private set; }

    public bool Active
    {
        get => active;
        set
        {
            active = value;
            if (value)
                open = this;
            else if (open == this)
                open = null;
        }
    }

    /// <summary>Opens a keyboard; one that was open closes.</summary>
    public static OnScreenKeyboard Open(
        string text, OnScreenKeyboardType type = OnScreenKeyboardType.Default, bool autocorrection = true, bool multiline = false)
    {
        if (open != null)
            open.Active = false;
        return open = new OnScreenKeyboard(text ?? "", type, multiline);
    }

    /// <summary>Gives a pressed key to the open keyboard. False when there is none.</summary>
    internal static bool Press(KeyCode key)
    {
        if (open == null)
            return false;
        if (key == KeyCode.Escape)
            open.Finish(canceled: true);
        else if (key == KeyCode.V && (Input.IsKeyHeld(KeyCode.LeftControl) || Input.IsKeyHeld(KeyCode.RightControl)))
            Edit(Services.Clipboard.Text.ReplaceLineEndings(" "));
        return true;
    }

    /// <summary>Takes typed characters: '\b' takes back the last one, '\n' finishes a single line.</summary>
    internal static void Edit(string typed)
    {
        if (open == null)
            return;
        var edited = new StringBuilder(open.text);
        foreach (var character in typed)
        {
            if (character == '\b')
            {
                RemoveLast(edited);
            }
            else if (character == '\n' && !open.multiline)
            {
                open.text = edited.ToString();
                open.Finish(canceled: false);
                return;
            }
            else if (character == '\n' || !char.IsControl(character))
            {
                edited.Append(character);
            }
        }
        open.text = edited.ToString();
    }

    private static void RemoveLast(StringBuilder edited)
    {
        if (edited.Length == 0)
            return;
        var pair = edited.Length > 1 && char.IsLowSurrogate(edited[^1]) && char.IsHighSurrogate(edited[^2]);
        edited.Length -= pair ? 2 : 1;
    }

    private void Finish(bool canceled)
    {
        Done = true;
        WasCanceled = canceled;
        Active = false;
    }
}
