namespace Gloamcraft.Framework;

/// <summary>Names the component that this scene freezes behind popups.</summary>
public sealed class ScreenshotTarget : Addon<NComponent>
{
    private static ScreenshotTarget? instance;

    public static ScreenshotTarget? Instance =>
        instance.OrNull() ?? (instance = Platform.SceneObject.FindComponent<ScreenshotTarget>());
}
