namespace Gloamcraft.Framework;

/// <summary>The part of the screen that nothing covers, as the display monitor first takes it. Empty on a desktop.</summary>
public static class SafeArea
{
    public static Rect Area { get; private set; }

    /// <summary>Tries a screen with borders, from its top left.</summary>
    public static void SetEditorDefaultRect(float left, float bottom, float right, float top)
    {
        Area = new Rect(left, top, right - left, bottom - top);
        DisplayChangeMonitor.ScreenSafeArea = Area;
        DisplayChangeMonitor.Instance.MarkPrefsDirty();
    }
}
