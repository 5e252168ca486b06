namespace Gloamcraft.Platform;

/// <summary>
/// Represents a text that is being edited. On a desktop no keyboard is shown, because the real keyboard edits the text.
/// </summary>
public sealed class OnScreenKeyboard
{
    private static OnScreenKeyboard? open;

    private readonly bool multiline;
    private bool active = true;

    private OnScreenKeyboard(string text, OnScreenKeyboardType type, bool multiline)
    {
        Editor = new TextEditor(text);
        this.multiline = multiline;
        Kind = type;
    }

    /// <summary>Hides the keyboard's own input line. It has no effect on a desktop.</summary>
    public static bool HideInput { get; set; }

    public OnScreenKeyboardType Kind { get; }

    /// <summary>The text with its caret and selection.</summary>
    public TextEditor Editor { get; }

    public string Text
    {
        get => Editor.Text;
        set => Editor.Text = value ?? "";
    }

    /// <summary>Whether the text is a password, which must not be copied to the clipboard.</summary>
    public bool IsSecret { get; set; }

    /// <summary>Whether Escape is passed on to the program. Otherwise, it cancels the input.</summary>
    public bool IgnoresEscape { get; set; }

    /// <summary>
    /// Returns the index one line above the caret for -1, or below it for 1. A text with a single line doesn't need this, and
    /// uses its start and end.
    /// </summary>
    public Func<int, int>? PlaceInLine { get; set; }

    /// <summary>True when the player has pressed Enter.</summary>
    public bool Done { get; private set; }

    /// <summary>True when the player has pressed Escape.</summary>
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

    /// <summary>Opens a keyboard and closes the previous one.</summary>
    public static OnScreenKeyboard Open(
        string text, OnScreenKeyboardType type = OnScreenKeyboardType.Default, bool autocorrection = true, bool multiline = false)
    {
        if (open != null)
            open.Active = false;
        return open = new OnScreenKeyboard(text ?? "", type, multiline);
    }

    /// <summary>Passes a key to the open keyboard. Returns false when there is none, or when it doesn't use the key.</summary>
    internal static bool Press(KeyCode key)
    {
        if (open == null || key == KeyCode.Escape && open.IgnoresEscape)
            return false;
        if (key == KeyCode.Escape)
            open.Finish(canceled: true);
        return true;
    }

    /// <summary>Edits the open text. '\b' deletes a character, and '\n' ends the input of a single line.</summary>
    internal static void Take(Keystroke stroke)
    {
        if (open is not { } keyboard)
            return;
        if (stroke.Key != KeyCode.None)
            keyboard.Edit(stroke);
        else if (stroke.Character.Value == '\b')
            keyboard.EraseBack(stroke.Control);
        else if (stroke.Character.Value == '\n' && !keyboard.multiline)
            keyboard.Finish(canceled: false);
        else if (stroke.Character.Value == '\n' || !System.Text.Rune.IsControl(stroke.Character))
            keyboard.Editor.Insert(stroke.Character.ToString());
    }

    private void Edit(Keystroke stroke)
    {
        if (TargetOf(stroke) is { } target)
            Editor.MoveTo(target, stroke.Shift);
        else if (stroke.Key == KeyCode.Delete)
            Editor.EraseTo(stroke.Control ? Editor.WordAfter(Editor.Caret) : Editor.After(Editor.Caret));
        else if (stroke.Control)
            Command(stroke);
    }

    private void EraseBack(bool wholeWord) =>
        Editor.EraseTo(wholeWord ? Editor.WordBefore(Editor.Caret) : Editor.Before(Editor.Caret));

    /// <summary>Returns the new position of the caret, or null when the key doesn't move it.</summary>
    private int? TargetOf(Keystroke stroke)
    {
        var leavesSelection = !stroke.Shift && !stroke.Control && Editor.Caret != Editor.Anchor;
        return stroke.Key switch
        {
            KeyCode.Left when leavesSelection => Editor.SelectionStart,
            KeyCode.Right when leavesSelection => Editor.SelectionEnd,
            KeyCode.Left => stroke.Control ? Editor.WordBefore(Editor.Caret) : Editor.Before(Editor.Caret),
            KeyCode.Right => stroke.Control ? Editor.WordAfter(Editor.Caret) : Editor.After(Editor.Caret),
            KeyCode.Up => PlaceInLine?.Invoke(-1) ?? 0,
            KeyCode.Down => PlaceInLine?.Invoke(1) ?? Editor.Text.Length,
            KeyCode.Home => 0,
            KeyCode.End => Editor.Text.Length,
            _ => null,
        };
    }

    private void Command(Keystroke stroke)
    {
        switch (stroke.Key)
        {
            case KeyCode.A:
                Editor.SelectAll();
                break;
            case KeyCode.C or KeyCode.X when !IsSecret && Editor.SelectedText is { Length: > 0 } selected:
                Services.Clipboard.Text = selected;
                if (stroke.Key == KeyCode.X)
                    Editor.EraseTo(Editor.Caret);
                break;
            case KeyCode.V:
                Editor.Insert(multiline ? Services.Clipboard.Text : Services.Clipboard.Text.ReplaceLineEndings(" "));
                break;
            case KeyCode.Z when !stroke.Shift:
                Editor.Undo();
                break;
            case KeyCode.Y or KeyCode.Z:
                Editor.Redo();
                break;
        }
    }

    private void Finish(bool canceled)
    {
        Done = true;
        WasCanceled = canceled;
        Active = false;
    }
}
