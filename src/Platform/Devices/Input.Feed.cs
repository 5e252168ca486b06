/*
 * Queues what the devices report until BeginFrame turns it into the state and events of a frame.
 * Pointer, button, wheel and key events go to Reported, keystrokes to Typed and touches to
 * Fingers. HeldKeys, ReportedHeld and reportedPosition change at once and serve to drop reports
 * that change nothing. Buttons and keys take their position from the last ReportMove, so a move
 * must be reported before a click at the new place.
 */
using System.Text;

namespace Gloamcraft.Platform;

/// <summary>
/// Receives input from devices between two frames. The window and tests call these methods. Positions are measured from the top
/// left corner.
/// </summary>
public static partial class Input
{
    private const int PrimaryButton = 0;
    private const float NotchDelta = 9;

    private static readonly List<GuiEvent> Reported = new();
    private static readonly List<Finger> Fingers = new();
    private static readonly HashSet<KeyCode> HeldKeys = new();
    private static readonly HashSet<KeyCode> SwallowedKeys = new();
    private static readonly List<Keystroke> Typed = new();
    /// <summary>
    /// Changes with each report, while Held follows in TakeEvents and so stays the same during a
    /// frame.
    /// </summary>
    private static readonly bool[] ReportedHeld = new bool[ButtonCount];
    private static Vector2 reportedPosition;
    /// <summary>
    /// The position of the last event that TakeEvents passed on, wheel events aside. Deltas are
    /// measured from it, so skipped moves still count: after moves to x = 10, 20 and 30 from 0,
    /// only the last is kept, with a delta of 30.
    /// </summary>
    private static Vector2 deliveredPosition;

    private struct Finger
    {
        public int Id;
        public Vector2 Position;
        public TouchPhase Phase;
        public bool Lifted;
    }

    public static void ReportMove(float x, float y)
    {
        var position = new Vector2(x, y);
        if (position == reportedPosition)
            return;
        reportedPosition = position;
        // The lowest held button names the drag: with 1 and 2 held, it is 1. Without any, the
        // index is -1, and a move with button 0 is reported.
        var pressed = Array.IndexOf(ReportedHeld, true);
        Report(pressed < 0 ? GuiEventType.MouseMove : GuiEventType.MouseDrag, Math.Max(pressed, 0), KeyCode.None);
        if (ReportedHeld[PrimaryButton])
            ReportFinger(0, x, y, true);
    }

    public static void ReportButton(int button, bool down)
    {
        if (button < 0 || button >= ButtonCount || ReportedHeld[button] == down)
            return;
        ReportedHeld[button] = down;
        Report(down ? GuiEventType.MouseDown : GuiEventType.MouseUp, button, KeyCode.None);
        if (button == PrimaryButton)
            ReportFinger(0, reportedPosition.x, reportedPosition.y, down);
    }

    /// <summary>Positive values mean that the wheel was turned away from the player.</summary>
    public static void ReportWheel(float horizontal, float vertical)
    {
        // Event positions grow downwards, so a vertical value of 1 becomes a delta of -9.
        var delta = new Vector2(horizontal, -vertical) * NotchDelta;
        Reported.Add(new GuiEvent(GuiEventType.ScrollWheel, 0, delta, reportedPosition, KeyCode.None));
    }

    public static void ReportKey(KeyCode key, bool down)
    {
        // Add and Remove return false if the key is already in that state, so a repeated press
        // causes no second KeyDown.
        if (!(down ? HeldKeys.Add(key) : HeldKeys.Remove(key)))
            return;
        Report(down ? GuiEventType.KeyDown : GuiEventType.KeyUp, 0, key);
        if (down)
            ReportRepeat(key);
    }

    /// <summary>Reports that a held key is repeated. Keys that write characters use <see cref="ReportText"/> instead.</summary>
    public static void ReportRepeat(KeyCode key) => Type(default, key);

    /// <summary>Reports typed characters, including repetitions of a held key.</summary>
    public static void ReportText(ReadOnlySpan<char> text)
    {
        foreach (var character in text.EnumerateRunes())
            Type(character, KeyCode.None);
    }

    /// <summary>Reports that a finger touches, moves or lifts. Finger 0 is reported automatically with the pointer.</summary>
    public static void ReportFinger(int id, float x, float y, bool touching)
    {
        if (!isTouchDevice)
            return;
        var position = new Vector2(x, Screen.Height - 1 - y);
        // A lifted finger stays listed until TakeFingers has shown it as ended. If its id touches
        // again before that, it gets a new entry.
        var index = Fingers.FindIndex(finger => finger.Id == id && !finger.Lifted);
        if (index < 0)
        {
            if (touching)
                Fingers.Add(new Finger { Id = id, Position = position, Phase = TouchPhase.Began });
            return;
        }
        var known = Fingers[index];
        known.Lifted = !touching;
        // Began is kept until a frame has shown it, even if the finger moves earlier.
        if (touching && known.Phase != TouchPhase.Began)
            known.Phase = TouchPhase.Moved;
        known.Position = position;
        Fingers[index] = known;
    }

    /// <summary>
    /// Shift and Control are stored with the stroke, because they may be released before a frame
    /// uses it.
    /// </summary>
    private static void Type(Rune character, KeyCode key) => Typed.Add(new Keystroke(character, key,
        IsKeyHeld(KeyCode.LeftShift) || IsKeyHeld(KeyCode.RightShift),
        IsKeyHeld(KeyCode.LeftControl) || IsKeyHeld(KeyCode.RightControl)));

    private static void Report(GuiEventType type, int button, KeyCode key) =>
        Reported.Add(new GuiEvent(type, button, default, reportedPosition, key));
}
