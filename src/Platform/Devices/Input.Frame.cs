using System.Linq;

namespace Gloamcraft.Platform;

/// <summary>Converts the reported input to the state and the events of a frame.</summary>
public static partial class Input
{
    /// <summary>Uses all input since the last call as that of the new frame.</summary>
    internal static void BeginFrame()
    {
        TakeEvents();
        TakeText();
        TakeFingers();
        PointerPosition = new Vector3(reportedPosition.x, Screen.Height - 1 - reportedPosition.y, 0);
    }

    /// <summary>Resets the state, so that no key is pressed when the next host starts.</summary>
    internal static void Reset()
    {
        events.Clear();
        Reported.Clear();
        touches.Clear();
        Fingers.Clear();
        HeldKeys.Clear();
        SwallowedKeys.Clear();
        Typed.Clear();
        TypedText = "";
        Array.Clear(Held);
        Array.Clear(wentDown);
        Array.Clear(wentUp);
        Array.Clear(ReportedHeld);
        reportedPosition = deliveredPosition = default;
        PointerPosition = default;
        isTouchDevice = true;
    }

    /// <summary>
    /// The tab and enter keys can move the focus to another text field. What was typed after them is used in the next frame, so
    /// that a password cannot be written into the field of a name.
    /// </summary>
    private static void TakeText()
    {
        TypedText = "";
        if (Typed.Count == 0)
            return;
        var end = Typed.FindIndex(stroke => stroke.Character.Value is '\t' or '\n');
        var taken = Typed.GetRange(0, end < 0 ? Typed.Count : end + 1);
        Typed.RemoveRange(0, taken.Count);
        TypedText = string.Concat(taken.Where(stroke => stroke.Key == KeyCode.None).Select(stroke => stroke.Character));
        taken.ForEach(OnScreenKeyboard.Take);
    }

    private static void TakeEvents()
    {
        events.Clear();
        Array.Clear(wentDown);
        Array.Clear(wentUp);
        var lastMove = Reported.FindLastIndex(IsMove);
        for (var i = 0; i < Reported.Count; i++)
        {
            var happened = Reported[i];
            if (IsMove(happened) && i != lastMove || IsSwallowed(happened))
                continue;
            if (happened.Type != GuiEventType.ScrollWheel)
            {
                happened = happened with { Delta = happened.MousePosition - deliveredPosition };
                deliveredPosition = happened.MousePosition;
            }
            UpdateState(happened);
            events.Add(happened);
        }
        Reported.Clear();
    }

    private static bool IsMove(GuiEvent happened) => happened.Type is GuiEventType.MouseMove or GuiEventType.MouseDrag;

    private static void UpdateState(GuiEvent happened)
    {
        if (happened.Type is not (GuiEventType.MouseDown or GuiEventType.MouseUp))
            return;
        var down = happened.Type == GuiEventType.MouseDown;
        (down ? wentDown : wentUp)[happened.Button] = true;
        Held[happened.Button] = down;
    }

    /// <summary>
    /// Returns whether the on-screen keyboard uses the key event. It uses all keys except the function keys while it is open, and
    /// also their release.
    /// </summary>
    private static bool IsSwallowed(GuiEvent happened)
    {
        if (happened.Type == GuiEventType.KeyUp)
            return SwallowedKeys.Remove(happened.KeyCode);
        if (happened.Type != GuiEventType.KeyDown || happened.KeyCode is >= KeyCode.F1 and <= KeyCode.F12
            || !OnScreenKeyboard.Press(happened.KeyCode))
        {
            return false;
        }
        SwallowedKeys.Add(happened.KeyCode);
        return true;
    }

    private static void TakeFingers()
    {
        touches.Clear();
        for (var i = 0; i < Fingers.Count; i++)
        {
            var finger = Fingers[i];
            touches.Add(new Touch(finger.Id, finger.Position, finger.Lifted ? TouchPhase.Ended : finger.Phase));
            finger.Phase = TouchPhase.Stationary;
            Fingers[i] = finger;
        }
        Fingers.RemoveAll(finger => finger.Lifted);
    }
}
