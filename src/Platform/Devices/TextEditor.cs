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
            var caret = now.Caret == now.Text.Length ? value.Length : Whole(value, now.Caret);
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
        var caret = Whole(now.Text, index);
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
        var start = Whole(now.Text, index);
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
        var accepted = string.Concat(
            written.Where(character => (character == '\n' || !char.IsControl(character)) && Accepts(character)));
        var room = MaximumLength > 0 ? MaximumLength - now.Text.Length + SelectionEnd - SelectionStart : int.MaxValue;
        if (accepted.Length > room)
            accepted = accepted[..Whole(accepted, Math.Max(room, 0))];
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
        var (start, next) = (0, 0);
        while (next < index)
            (start, next) = (next, After(next));
        return start;
    }

    public int After(int index) => After(now.Text, index);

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

    private static bool IsBlank(char character) => char.IsWhiteSpace(character);

    private static int After(string text, int index) =>
        index < text.Length ? index + StringInfo.GetNextTextElementLength(text, index) : text.Length;

    /// <summary>Returns the last boundary between two visible characters up to the index.</summary>
    private static int Whole(string text, int index)
    {
        var place = 0;
        while (place < text.Length && After(text, place) <= index)
            place = After(text, place);
        return place;
    }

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
