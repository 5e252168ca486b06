/*
 * Turns the field's text into what is visible on the screen and maps between pixels and character
 * indices while the player edits. The caret and the selection's anchor live in the keyboard's
 * editor; this code moves them with the pointer and draws them. RefreshDisplay cuts or wraps the
 * text and, with the focus, fills the line table that all pointer and caret calculations need, so
 * it has to run before them. In each focused frame the pointer is followed first, then typed text
 * is taken, and ShowEditing draws the caret and the selection last.
 */
using System.Globalization;

namespace Gloamcraft.Framework;

/// <summary>The visible part of the text, the caret, the selection, and the pointer that changes them.</summary>
public partial class NTextField
{
    private const string SelectionName = "Selection";
    private const float SelectionAlpha = 0.35f;
    private const float BlinkTime = 0.53f;

    private readonly TypedLines lines = new();
    private readonly List<NComponent> selection = [];
    /// <summary>
    /// The index in the whole text of the first character on the screen. It stays above 0 only
    /// while a single-line text is scrolled.
    /// </summary>
    private int firstShown;
    private (int Caret, int Anchor) shownPlace;
    private float blinkStart;
    private bool isSelecting;
    private int presses;
    private (double Time, int Frame) lastPress;

    /// <summary>
    /// The keyboard is static and shared by all fields, so the focus check keeps a field from
    /// moving the caret of another.
    /// </summary>
    private TextEditor? Editor => inFocus ? touchKeyboard?.Editor : null;
    /// <summary>
    /// A spacing of 1 means no gap. A spacing of 1.25 at 20 pixels gives 0.25 * 20 = 5 extra
    /// pixels.
    /// </summary>
    private int LetterGap => (int)((MainLabelWidget!.LetterSpacing - 1f) * MainLabelWidget.FontSizeInActualPixles);
    private int LineGap => (int)((MainLabelWidget!.LineSpacing - 1f) * MainLabelWidget.FontSizeInActualPixles);

    /// <summary>
    /// Places the caret where the player has pressed. The position refers to the text as it was displayed before the editing
    /// began.
    /// </summary>
    private void BeginEditing()
    {
        blinkStart = Clock.GameTime;
        if (Input.WentDown(0) && Editor is { } editor)
        {
            // With the caret at 0, the refresh shows the text from its beginning, as it was
            // without the focus, and fills the lines that FollowPointer needs to find the pressed
            // character.
            editor.MoveTo(0);
            RefreshDisplay();
            FollowPointer();
            if (!isSelecting)
                editor.MoveTo(editor.Text.Length);
        }
        RefreshDisplay();
    }

    private void EndEditing()
    {
        isSelecting = false;
        Cursor?.Visible = false;
        selection.ForEach(bar => bar.Visible = false);
        RefreshDisplay();
    }

    /// <summary>
    /// Updates the displayed text. A text that is too long is cut only on the screen. The caret stays visible while the player
    /// types.
    /// </summary>
    private void RefreshDisplay()
    {
        // Cleared before the early returns, so that no lines of an older text remain.
        lines.Clear();
        if (MainLabelWidget is not { } label)
            return;
        // Measures the text as it will be displayed, which is masked for a password.
        var whole = label.Password ? text.ToPasswordString(showLastCharacter: false) : text;
        label.Text = whole;
        if (string.IsNullOrEmpty(whole) || label.Font is not { isValid: true } font || MainLabel!.Width < 1f)
            return;
        if (inFocus && label.MaxLineCount == 1)
        {
            label.Text = PartAroundCaret(whole);
        }
        else
        {
            firstShown = 0;
            font.WrapText(
                whole, label.FontSizeInActualPixles, label.FontStyle, out var shown, (int)MainLabel.Width, (int)MaxHeight,
                label.MaxLineCount, label.SupportEncoding, label.FontSizeShrinkingAllowed, label.Placeholders, true, LetterGap,
                LineGap);
            label.Text = shown;
        }
        if (inFocus)
            lines.Read(whole, firstShown, label.Text ?? "", label, LetterGap);
    }

    private string PartAroundCaret(string whole)
    {
        var label = MainLabelWidget!;
        var edges = new List<float>();
        label.Font!.MeasureCharacters(whole, label.FontSizeInActualPixles, label.FontStyle, LetterGap, edges);
        // While typed text is being filtered, the editor can still hold the longer, unfiltered
        // text, so its caret may lie beyond this one.
        var caret = Math.Min(Editor?.Caret ?? whole.Length, whole.Length);
        bool Fits(int from, int to) => edges[to] - edges[from] <= MainLabel!.Width;

        // Shows as many characters as fit, and hides the beginning of the text only as far as the caret needs it.
        var first = Math.Min(firstShown, caret);
        var start = 0;
        // With 10-pixel letters, a width of 50, 12 letters and the caret at 8, the start moves to
        // 3 and letters 3 to 7 are shown. If the caret then goes back to 5, the start remains 3,
        // so the text doesn't jump. Moving by text elements avoids splitting a character made of
        // several chars.
        while (start < caret && (start < first && !Fits(start, whole.Length) || !Fits(start, caret)))
            start += StringInfo.GetNextTextElementLength(whole, start);
        var end = start;
        while (end < whole.Length && end + StringInfo.GetNextTextElementLength(whole, end) is var next && Fits(start, next))
            end = next;
        firstShown = start;
        return whole[start..end];
    }

    /// <summary>
    /// Moves the caret to a press and selects text during a drag. A double click selects a word and a triple click selects
    /// everything.
    /// </summary>
    private void FollowPointer()
    {
        var isPress = Input.WentDown(0);
        // BeginEditing may already have handled this frame's press; handling it again would count
        // it as a double click. Without a new press, only a drag that began inside the field
        // continues.
        if (Editor is not { } editor || (isPress ? lastPress.Frame == Clock.Frame : !isSelecting || !Input.IsHeld(0)))
            return;
        var pointer = LocalTouchPosition;
        if (!isPress)
        {
            editor.MoveTo(IndexAt(pointer), selects: true);
            return;
        }
        isSelecting = pointer.x >= 0f && pointer.x <= Width && pointer.y >= 0f && pointer.y <= Height;
        if (!isSelecting)
            return;
        var index = IndexAt(pointer);
        var now = Clock.RealTime;
        // Each press is compared with the one before it. With a limit of 0.5, presses at 0, 0.3
        // and 0.6 count as 1, 2 and 3; further quick ones still select everything.
        presses = now - lastPress.Time <= InputEventManager.LongestDoubleClick ? presses + 1 : 1;
        lastPress = (now, Clock.Frame);
        if (presses == 1)
            editor.MoveTo(index, Input.IsKeyHeld(KeyCode.LeftShift) || Input.IsKeyHeld(KeyCode.RightShift));
        else if (presses == 2)
            editor.SelectWordAt(index);
        else
            editor.SelectAll();
        // After a double or triple click, dragging is off. Otherwise the held button would change
        // the selection in the next frame.
        isSelecting = presses == 1;
    }

    private int IndexAt(Vector2 point)
    {
        if (lines.Count == 0)
            return 0;
        // A point above or below the text counts as the first or last line, so a drag may leave
        // the field.
        var line = Math.Clamp((int)((point.y - MainLabel!.Y) / LineHeight), 0, lines.Count - 1);
        return lines.IndexAt(MainLabelWidget!.MaxLineCount == 1 ? 0 : line, point.x - LeftOf(line));
    }

    private float LineHeight => MainLabelWidget!.FontSizeInActualPixles + LineGap;

    /// <summary>
    /// The pivot decides how much of the free width lies to the left. With the label at 10, a width
    /// of 100, a line of 40 and a pivot of 0.5, the line starts at 10 + 60 * 0.5 = 40.
    /// </summary>
    private float LeftOf(int line) =>
        MainLabel!.X + (MainLabel.Width - (lines.Count > 0 ? lines.WidthOf(line) : 0f)) * MainLabelWidget!.pivot.ToVector2().x;

    /// <summary>Returns the caret's index after an up or down key.</summary>
    private int PlaceInLine(int direction)
    {
        var caret = Editor!.Caret;
        var line = lines.LineOf(caret);
        var next = line + direction;
        // Keeps the caret's horizontal place on the screen, since lines may start at different
        // places. A caret 15 into a line that starts at 40 is at 55; in a line that starts at 20,
        // that is 35. Beyond the first or last line, the caret goes to the start or end of the
        // text.
        return next < 0 || lines.Count == 0 ? 0
            : next >= lines.Count ? Editor.Text.Length
            : lines.IndexAt(next, LeftOf(line) + lines.PlaceOf(caret, line) - LeftOf(next));
    }

    private void ShowEditing()
    {
        if (Editor is { } editor && shownPlace != (editor.Caret, editor.Anchor))
        {
            shownPlace = (editor.Caret, editor.Anchor);
            // Restarting the blinking keeps the caret visible right after it has moved.
            blinkStart = Clock.GameTime;
            RefreshDisplay();
        }
        if (Cursor is not { } cursor || MainLabel is not { Label: { } label } line)
            return;
        // Without an open keyboard there is no editor, and the caret is placed at the end of the
        // text.
        var caret = Editor?.Caret ?? text?.Length ?? 0;
        var row = lines.LineOf(caret);
        // In a single line, the layout offsets set when the cursor is created determine its height
        // and vertical place.
        if (label.MaxLineCount != 1)
            cursor.Y = TopOf(row, cursor);
        var place = lines.Count > 0 ? lines.PlaceOf(caret, row) : 0f;
        cursor.X = MathF.Min(LeftOf(row) + place + 1f, line.X + line.Width);
        // Even intervals are visible: after 0.3 the quotient is 0 and the caret shows, after 0.6
        // it is 1 and the caret is hidden.
        cursor.Visible = (int)((Clock.GameTime - blinkStart) / BlinkTime) % 2 == 0;
        ShowSelection(cursor);
    }

    /// <summary>
    /// Aligns the cursor with the bottom of its row: row 1 with a line height of 20 and a cursor of
    /// 16 gives 24. The limit of 0 keeps a taller cursor from rising above the label.
    /// </summary>
    private float TopOf(int row, NComponent cursor) => MainLabel!.Y + MathF.Max((row + 1) * LineHeight - cursor.Height, 0f);

    private void ShowSelection(NComponent cursor)
    {
        // Also visits bars whose rows no longer exist, so that they are hidden when the text gets
        // shorter.
        for (var row = 0; row < Math.Max(lines.Count, selection.Count); row++)
        {
            var selected = row < lines.Count && Editor is { } editor
                ? lines.Selected(row, editor.SelectionStart, editor.SelectionEnd)
                : null;
            if (selected is not { } part)
            {
                if (row < selection.Count)
                    selection[row].Visible = false;
                continue;
            }
            var bar = BarOf(row, cursor);
            bar.X = LeftOf(row) + part.From;
            bar.Y = MainLabelWidget!.MaxLineCount == 1 ? cursor.Y : TopOf(row, cursor);
            bar.Resize(part.To - part.From, cursor.Height);
            bar.Visible = true;
        }
    }

    private NComponent BarOf(int row, NComponent cursor)
    {
        // A bar's position in the list is its row, so a selection that starts in row 2 also
        // creates the bars for rows 0 and 1. Bars are reused and never removed from the list.
        while (selection.Count <= row)
        {
            var bar = GuiUtil.InstantiateNComponentWithWidget<UISprite>(this, SelectionName);
            var sprite = bar.Sprite!;
            var model = cursor.Sprite!;
            sprite.SetAtlas(model.Atlas);
            sprite.SpriteName = model.SpriteName;
            sprite.Color = model.Color;
            sprite.depth = MainLabelWidget!.depth - 1;
            bar.Alpha = SelectionAlpha;
            selection.Add(bar);
        }
        return selection[row];
    }
}
