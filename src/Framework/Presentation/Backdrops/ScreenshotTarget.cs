namespace Gloamcraft.Framework;

/// <summary>Marks the component that is shown as a picture behind popups in this scene.</summary>
public sealed class ScreenshotTarget : Addon<NComponent>
{
    private static ScreenshotTarget? instance;

    public static ScreenshotTarget? Instance =>
        instance.OrNull() ?? (instance = Platform.SceneObject.FindComponent<ScreenshotTarget>());
}
