using System.Text;

namespace Gloamcraft.Platform;

/// <summary>
/// Stores input events until the frames have processed them. A press and a release of the same button or key are always given to
/// different frames. So even the shortest click is visible for one frame, at the position where it happened.
/// </summary>
internal sealed class WindowEventQueue
{
    private readonly Queue<WindowEvent> waiting = new();
    private readonly List<int> keysOfFrame = [];

    public void Add(WindowEvent happened) => waiting.Enqueue(happened);

    public void Clear() => waiting.Clear();

    /// <summary>Reports the events for one frame to <see cref="Input"/>.</summary>
    public void Feed()
    {
        keysOfFrame.Clear();
        while (waiting.TryPeek(out var next)
            && !(next is { Kind: WindowEventKind.Key, IsDown: false } && keysOfFrame.Contains(next.Code)))
        {
            Report(waiting.Dequeue());
            if (next.Kind == WindowEventKind.Button || MovesFocus(next))
                return;
        }
    }

    /// <summary>The text after such a character may belong to another text field that has the focus in the next frame.</summary>
    private static bool MovesFocus(in WindowEvent happened) =>
        happened is { Kind: WindowEventKind.Character, Code: '\t' or '\n' };

    private void Report(WindowEvent happened)
    {
        switch (happened.Kind)
        {
            case WindowEventKind.Move:
                Input.ReportMove(happened.Value.x, happened.Value.y);
                break;
            case WindowEventKind.Button:
                Input.ReportButton(happened.Code, happened.IsDown);
                break;
            case WindowEventKind.Wheel:
                Input.ReportWheel(happened.Value.x, happened.Value.y);
                break;
            case WindowEventKind.Key:
                if (happened.IsDown)
                    keysOfFrame.Add(happened.Code);
                Input.ReportKey((KeyCode)happened.Code, happened.IsDown);
                break;
            case WindowEventKind.KeyRepeat:
                Input.ReportRepeat((KeyCode)happened.Code);
                break;
            case WindowEventKind.Character when Rune.TryCreate(happened.Code, out var rune):
                Span<char> characters = stackalloc char[2];
                Input.ReportText(characters[..rune.EncodeToUtf16(characters)]);
                break;
        }
    }
}
