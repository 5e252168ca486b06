using Gloamcraft.Platform;

namespace Gloamcraft.Gui.Scenes;

/// <summary>The player of a scene that plays itself: points at components, and keeps pictures of what comes of it.</summary>
public sealed class Hand(TestHost host, string picture)
{
    public static Vector2 MiddleOf(NComponent component) =>
        NComponentPositioningHelper.ToRootSpace(component, NComponentPosition.Center);

    public static void Expect(bool condition, string what)
    {
        if (!condition)
            throw new InvalidOperationException("Expected: " + what);
    }

    public static void Expect<T>(T expected, T actual, string what) =>
        Expect(EqualityComparer<T>.Default.Equals(expected, actual), $"{what} {expected}, but it is {actual}");

    public void Wait(int frames) => host.Step(frames: frames);

    public void Tap(NComponent component)
    {
        var at = MiddleOf(component);
        host.Tap(at.x, at.y);
        Wait(2);
    }

    /// <summary>Stays where it is for so many seconds.</summary>
    public void Rest(double seconds) => host.Step(frames: (int)(seconds * 60));

    public void TapAt(float x, float y)
    {
        host.Tap(x, y);
        Wait(2);
    }

    /// <summary>With what it holds.</summary>
    public void MoveTo(NComponent component)
    {
        var at = MiddleOf(component);
        Input.ReportMove(at.x, at.y);
        Wait(3);
    }

    /// <summary>Goes down on the component and stays there.</summary>
    public void Press(NComponent component)
    {
        var at = MiddleOf(component);
        Input.ReportMove(at.x, at.y);
        Input.ReportButton(0, true);
        Wait(2);
    }

    public void Release()
    {
        Input.ReportButton(0, false);
        Wait(2);
    }

    /// <summary>By pixels of the screen that everything is made for.</summary>
    public void Drag(NComponent component, float x, float y, double seconds = 0.25)
    {
        var at = MiddleOf(component);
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

    public void Look(string state = "") => host.Save(picture + (state.Length > 0 ? "-" + state : "") + ".png");
}
