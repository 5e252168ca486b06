namespace Gloamcraft.Framework;

/// <summary>
/// The part of the screen that is not covered, for example by a notch. A desktop has no such area, so it is empty except in
/// tests.
/// </summary>
public static class SafeArea
{
    public static Rect Area { get; private set; }

    /// <summary>Simulates a screen with borders, for tests of the layout. Coordinates begin at the top left.</summary>
    public static void SetEditorDefaultRect(float left, float bottom, float right, float top)
    {
        Area = new Rect(left, top, right - left, bottom - top);
        DisplayChangeMonitor.ScreenSafeArea = Area;
        DisplayChangeMonitor.Instance.MarkPrefsDirty();
    }
}
