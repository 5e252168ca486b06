using System.Globalization;
using System.Linq;
using System.Text;

namespace Gloamcraft.Platform;

/// <summary>
/// A text that the player edits, with a caret, a selection between the caret and the anchor, and undo steps. The caret moves by
/// visible characters, so accents and emoji aren't split.
/// </summary>
public sealed class TextEditor(string text)
{
    private const int MostSteps = 100;

    private readonly List<State> past = [], future = [];
    private State now = new(text, text.Length, text.Length);
    private Change lastChange;

    private enum Change
    {
        None,
        Typing,
        Erasing,
    }

    /// <summary>Setting another text keeps the position of the caret if possible.</summary>
    public string Text
    {
        get => now.Text;
        set
        {
            if (value == now.Text)
                return;
            var caret = now.Caret == now.Text.Length ? value.Length : TextElements.BoundaryUpTo(value, now.Caret);
            now = new State(value, caret, caret);
            lastChange = Change.None;
        }
    }

    public int Caret => now.Caret;
    public int Anchor => now.Anchor;
    public int SelectionStart => Math.Min(now.Caret, now.Anchor);
    public int SelectionEnd => Math.Max(now.Caret, now.Anchor);
    public string SelectedText => now.Text[SelectionStart..SelectionEnd];

    /// <summary>The maximum length for typed and pasted text. 0 means that there is no limit.</summary>
    public int MaximumLength { get; set; }

    /// <summary>Says which characters are accepted. Others are removed from typed and pasted text.</summary>
    public Func<char, bool> Accepts { get; set; } = static _ => true;

    /// <param name="selects">Whether the text between the anchor and the new position is selected.</param>
    public void MoveTo(int index, bool selects = false)
    {
        var caret = TextElements.BoundaryUpTo(now.Text, index);
        now = now with { Caret = caret, Anchor = selects ? now.Anchor : caret };
        lastChange = Change.None;
    }

    public void SelectAll()
    {
        MoveTo(0);
        MoveTo(now.Text.Length, selects: true);
    }

    /// <summary>Selects the word or the white space at the index.</summary>
    public void SelectWordAt(int index)
    {
        var start = TextElements.BoundaryUpTo(now.Text, index);
        if (start == now.Text.Length)
            start = Before(start);
        var isWord = IsWordAt(start);
        var end = start;
        while (start > 0 && IsWordAt(Before(start)) == isWord)
            start = Before(start);
        while (end < now.Text.Length && IsWordAt(end) == isWord)
            end = After(end);
        MoveTo(start);
        MoveTo(end, selects: true);
    }

    /// <summary>Inserts text at the caret. It replaces the selection.</summary>
    public void Insert(string written)
    {
        var accepted = Filter(written);
        var room = MaximumLength > 0 ? MaximumLength - now.Text.Length + SelectionEnd - SelectionStart : int.MaxValue;
        if (accepted.Length > room)
            accepted = accepted.Shorten(Math.Max(room, 0));
        if (accepted.Length == 0)
            return;
        // Each word can be undone separately.
        var beginsWord = !IsBlank(accepted[0]) && SelectionStart > 0 && IsBlank(now.Text[SelectionStart - 1]);
        Replace(SelectionStart, SelectionEnd, accepted, Change.Typing, accepted.Length > 2 || beginsWord);
    }

    /// <summary>Deletes the selection, or the text between the caret and the index if nothing is selected.</summary>
    public void EraseTo(int index)
    {
        var (from, to) = now.Caret != now.Anchor
            ? (SelectionStart, SelectionEnd)
            : (Math.Min(now.Caret, index), Math.Max(now.Caret, index));
        if (from < to)
            Replace(from, to, "", Change.Erasing, now.Caret != now.Anchor);
    }

    public void Undo() => Step(past, future);

    public void Redo() => Step(future, past);

    /// <summary>Returns the start of the character before the index.</summary>
    public int Before(int index)
    {
        var start = 0;
        var next = 0;
        while (next < index)
        {
            start = next;
            next = After(next);
        }
        return start;
    }

    public int After(int index) =>
        index < now.Text.Length ? index + StringInfo.GetNextTextElementLength(now.Text, index) : now.Text.Length;

    /// <summary>Returns the start of the word before the index.</summary>
    public int WordBefore(int index)
    {
        while (index > 0 && !IsWordAt(Before(index)))
            index = Before(index);
        while (index > 0 && IsWordAt(Before(index)))
            index = Before(index);
        return index;
    }

    /// <summary>Returns the end of the word after the index.</summary>
    public int WordAfter(int index)
    {
        while (index < now.Text.Length && !IsWordAt(index))
            index = After(index);
        while (index < now.Text.Length && IsWordAt(index))
            index = After(index);
        return index;
    }

    /// <summary>
    /// Removes characters that are not accepted, that the player would not see, or that could not be decoded.
    /// </summary>
    private string Filter(string written)
    {
        var accepted = new StringBuilder();
        written = written.ReplaceLineEndings("\n");
        for (int i = 0, length; i < written.Length; i += length)
        {
            length = StringInfo.GetNextTextElementLength(written, i);
            var element = written.Substring(i, length);
            // Normalize() would throw an exception for U+FFFE, which is no character.
            if (element.Contains('\uFFFE') || element.EnumerateRunes().Contains(Rune.ReplacementChar))
                continue;
            // Some programs copy a letter and its accent as two characters.
            element = element.Normalize();
            var before = accepted.Length > 0 ? accepted[^1] : SelectionStart > 0 ? now.Text[SelectionStart - 1] : ' ';
            if (element.All(Accepts) && (element == "\n" || CanBeSeen(element, before)))
                accepted.Append(element);
        }
        return accepted.ToString();
    }

    /// <summary>
    /// An accent or a joiner only changes the character before it. It can be typed separately, but not after white space.
    /// </summary>
    private static bool CanBeSeen(string element, char before) =>
        !element.Any(VisibleText.IsHidden)
        && (VisibleText.IsVisible(element) || IsBlank(element[0]) || !IsBlank(before))
        && element.EnumerateRunes().All(character => !VisibleText.IsVisible(character) || Font.CanDraw(character));

    private static bool IsBlank(char character) => char.IsWhiteSpace(character);

    private bool IsWordAt(int index) =>
        Rune.DecodeFromUtf16(now.Text.AsSpan(index), out var first, out _) == System.Buffers.OperationStatus.Done
        && Rune.IsLetterOrDigit(first);

    private void Replace(int from, int to, string written, Change change, bool isStepOfItsOwn)
    {
        if (isStepOfItsOwn || change != lastChange)
            Remember(past);
        future.Clear();
        var caret = from + written.Length;
        now = new State(now.Text[..from] + written + now.Text[to..], caret, caret);
        lastChange = change;
    }

    private void Remember(List<State> steps)
    {
        steps.Add(now);
        if (steps.Count > MostSteps)
            steps.RemoveAt(0);
    }

    private void Step(List<State> from, List<State> to)
    {
        if (from.Count == 0)
            return;
        Remember(to);
        now = from[^1];
        from.RemoveAt(from.Count - 1);
        lastChange = Change.None;
    }

    private readonly record struct State(string Text, int Caret, int Anchor);
}
