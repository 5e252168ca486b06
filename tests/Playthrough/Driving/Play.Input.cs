/*
 * Turns script steps into reports of pointer, button, wheel, text and keys, and runs frames after
 * them so that the game can react. A target given as text is first resolved to a point, in most
 * steps by waiting in Reach, and goes on to the overload that takes a Vector2. Point keeps the
 * field pointer equal to the last reported position; Move starts from it and Tap compares with it.
 * A Press needs a Release, with any Move between them.
 */
namespace Gloamcraft.Playthrough;

/// <summary>Simulates mouse and keyboard. Everything goes through the real input and hit test.</summary>
public sealed partial class Play
{
    private const int FramesOfAMove = 8;

    private Vector2 pointer;
    /// <summary>
    /// The topmost popup at the last press, or null. If it differs from the current one, Tap knows
    /// that the popup has changed since.
    /// </summary>
    private NComponent? popupAtPress;

    /// <summary>Raised before the mouse button is pressed.</summary>
    public event Action? Pressing;

    [Step("tap X", "clicks it when it has stopped moving and nothing covers it")]
    public Play Tap(string what)
    {
        var point = Reach(what);
        // The game ignores fast clicks on what has just appeared below the pointer.
        if ((point - pointer).Length < 20 && popupAtPress != PopupManager.Instance.TopPopup)
            Step(InputEventManager.TimeToNotice);
        return Tap(point);
    }

    public Play Tap(Vector2 point) => Press(point).Release();

    /// <summary>
    /// Tries only once and does not check that the target stands still. If it cannot be reached, no
    /// frame runs.
    /// </summary>
    [Step("maybe X", "clicks it if it can be clicked now")]
    public Play Maybe(string what) => Target.Parse(what).Reach() is { } point ? Tap(point) : this;

    [Step("drag X Y", "drags X to Y")]
    public Play Drag(string what, string where) => Press(what).Move(where).Release();

    public Play Drag(Vector2 from, Vector2 to) => Press(from).Move(to).Release();

    [Step("press X", "presses the mouse button there, without releasing it")]
    public Play Press(string what) => Press(Reach(what));

    public Play Press(Vector2 point)
    {
        Point(point);
        popupAtPress = PopupManager.Instance.TopPopup;
        Pressing?.Invoke();
        Input.ReportButton(0, true);
        Frame();
        return this;
    }

    [Step("move X", "moves the pointer there")]
    public Play Move(string where)
    {
        var target = Target.Parse(where);
        return Until(() => target.Place() != null, $"'{where}'").Move(target.Place()!.Value);
    }

    public Play Move(Vector2 to)
    {
        var from = pointer;
        for (var frame = 1; frame <= FramesOfAMove; frame++)
        {
            // The last fraction is 8/8, so the pointer ends on the goal. From x = 0 to 80 it
            // passes 10, 20 and so on.
            Point(Vector2.Lerp(from, to, (float)frame / FramesOfAMove));
            Frame();
        }
        return this;
    }

    [Step("release", "releases the mouse button")]
    public Play Release()
    {
        Input.ReportButton(0, false);
        return Step(2 * FrameTime);
    }

    [Step("wheel X NOTCHES", "turns the mouse wheel over it; negative is towards the player")]
    public Play Wheel(string where, double notches)
    {
        Move(where);
        // A fraction counts as a whole notch: 2.5 gives three turns, and 0 only moves the pointer.
        for (var notch = 0; notch < Math.Abs(notches); notch++)
        {
            Input.ReportWheel(0, Math.Sign(notches));
            Frame();
        }
        return this;
    }

    [Step("pick X", "scrolls from the top of the page until it can be clicked, and clicks it")]
    public Play Pick(string what) => Scroll(() => CanPress(what)).Tap(what);

    [Step("find X", "scrolls from the top of the page until it is visible")]
    public Play Find(string what) => Scroll(() => Sees(what)).Wait(what);

    [Step("type TEXT", @"types the text; \n is Enter, \b is Backspace")]
    public Play Type(string text)
    {
        Input.ReportText(text.Replace(@"\n", "\n").Replace(@"\b", "\b"));
        return Step(2 * FrameTime);
    }

    [Step("back", "presses the back key, Escape")]
    public Play Back() => Key(KeyCode.Escape);

    [Step("key NAME", "presses a key")]
    public Play Key(KeyCode key)
    {
        Input.ReportKey(key, true);
        Frame();
        Input.ReportKey(key, false);
        return Step(2 * FrameTime);
    }

    /// <summary>Moves the pointer at once, without running a frame.</summary>
    public Play Point(Vector2 point)
    {
        pointer = point;
        Input.ReportMove(point.x, point.y);
        return this;
    }

    private Play Scroll(Func<bool> until)
    {
        // Nothing scrolls if the condition already holds. The first turn goes up 200 notches to
        // reach the top, later ones go down 3. After 40 turns it returns without an error, and the
        // Tap or Wait that follows reports the failure.
        for (var turns = 0; turns < 40 && !until(); turns++)
            Wheel("711,500", turns == 0 ? 200 : -3).Step(0.1);
        return this;
    }

    private Vector2 Reach(string what)
    {
        var target = Target.Parse(what);
        Vector2? point = null;
        // The target must be reachable in two checks in a row, less than 2 units apart, so at
        // least one frame runs. If it is unreachable in between, point becomes null and the
        // comparison starts again.
        Until(() =>
        {
            var before = point;
            point = target.Reach();
            // Small, continuous animations don't count as movement.
            return point is { } now && before is { } then && (now - then).Length < 2;
        }, $"'{what}' to be pressed");
        return point!.Value;
    }
}
