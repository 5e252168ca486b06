/*
 * Moves its component to 0, 0 and gives it the screen's size on awakening and on each size change
 * reported by DisplayChangeMonitor.
 */
namespace Gloamcraft.Framework;

/// <summary>Keeps its component as large as the screen, also after the window has changed its shape.</summary>
public sealed class FullScreenAddon : Addon<NComponent>
{
    public static void AddTo(NComponent component)
    {
        // An existing addon is only refreshed, since a second one would subscribe again and repeat
        // every resize.
        if (component.GetComponent<FullScreenAddon>() is { } addon)
            addon.FillScreen();
        else
            component.SceneObject.AddComponent<FullScreenAddon>();
    }

    protected override void EngineAwake()
    {
        base.EngineAwake();
        DisplayChangeMonitor.Instance.OnScreenSizeChange += FillScreen;
        FillScreen();
    }

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        // Without this, the monitor's event would keep a reference to the destroyed addon and go
        // on calling it.
        DisplayChangeMonitor.Instance.OnScreenSizeChange -= FillScreen;
    }

    private void FillScreen()
    {
        MyComponent.MoveTo(0, 0);
        MyComponent.Resize(DisplayChangeMonitor.ScreenWidth, DisplayChangeMonitor.ScreenHeight);
    }
}
