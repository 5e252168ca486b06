/*
 * Turns the steps of a scene's script into input for the host, and throws when an expectation
 * fails. Most steps find the middle of a component, send the input there and then let a few frames
 * pass, so that the GUI has reacted before the next step or check. Press with a component, MoveTo
 * and Release form a drag in separate steps and belong in that order.
 */
using Gloamcraft.Platform;

namespace Gloamcraft.Gui.Scenes;

/// <summary>Uses the components of a scene automatically, and saves pictures of the results.</summary>
public sealed class Hand(TestHost host, string picture)
{
    public static Vector2 MiddleOf(NComponent component) =>
        NComponentPositioningHelper.ToRootSpace(component, NComponentPosition.Center);

    public static void Expect(bool condition, string what)
    {
        if (!condition)
            throw new InvalidOperationException("Expected: " + what);
    }

    /// <summary>
    /// Puts both values into the message: 1 expected and 0 found gives "Expected: the tab 1, but it
    /// is 0" for "the tab". The text should therefore read well in front of a value.
    /// </summary>
    public static void Expect<T>(T expected, T actual, string what) =>
        Expect(EqualityComparer<T>.Default.Equals(expected, actual), $"{what} {expected}, but it is {actual}");

    public void Wait(int frames) => host.Step(frames: frames);

    public void Tap(NComponent component)
    {
        var at = MiddleOf(component);
        host.Tap(at.x, at.y);
        Wait(2);
    }

    /// <summary>Waits without moving.</summary>
    public void Rest(double seconds) => host.Step(frames: (int)(seconds * 60));

    public void TapAt(float x, float y)
    {
        host.Tap(x, y);
        Wait(2);
    }

    /// <summary>Moves to the component, and drags along what is held.</summary>
    public void MoveTo(NComponent component)
    {
        var at = MiddleOf(component);
        Input.ReportMove(at.x, at.y);
        Wait(3);
    }

    /// <summary>Presses the component without releasing it.</summary>
    public void Press(NComponent component)
    {
        var at = MiddleOf(component);
        Input.ReportMove(at.x, at.y);
        // The button stays down until Release. The move comes first, so that the press happens at
        // the component and not at the last position.
        Input.ReportButton(0, true);
        Wait(2);
    }

    public void Release()
    {
        Input.ReportButton(0, false);
        Wait(2);
    }

    /// <summary>Drags the component by a distance in pixels of the reference screen.</summary>
    public void Drag(NComponent component, float x, float y, double seconds = 0.25)
    {
        var at = MiddleOf(component);
        // Only the distance is scaled, because the start already is a position in root space.
        host.Drag(at, at + new Vector2(x, y) * Dimension.ScaledPixelScale, seconds);
    }

    public void Wheel(NComponent component, float notches)
    {
        var at = MiddleOf(component);
        host.Wheel(at.x, at.y, notches);
        Wait(1);
    }

    public void Type(string text)
    {
        host.Type(text);
        Wait(2);
    }

    public void Press(KeyCode key)
    {
        host.Press(key);
        Wait(2);
    }

    /// <summary>
    /// Appends the state to the scene's path, as in "Tabs-last.png". Without a state the name stays
    /// plain, and a repeated state leads to the same path.
    /// </summary>
    public void Look(string state = "") => host.Save(picture + (state.Length > 0 ? "-" + state : "") + ".png");
}
