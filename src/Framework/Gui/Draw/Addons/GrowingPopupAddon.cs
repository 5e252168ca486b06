namespace Gloamcraft.Framework;

/// <summary>
/// The popup beside it comes a little smaller and grows past its size, as soon as it can be seen. It stays smaller on a screen
/// that is too narrow for it.
/// </summary>
public sealed class GrowingPopupAddon : Addon<PopupGroup>
{
    private const float StartScale = 0.9f;
    private const float Duration = 0.2f;

    /// <summary>The popup's content makes itself smaller on narrow screens.</summary>
    [Authored] private bool contentFitsScreen;

    protected override void EngineUpdate()
    {
        if (MyComponent.IsTransparent || !PopupManager.Instance.IsPopupOpened(MyComponent))
            return;
        EngineEnabled = false;
        var size = contentFitsScreen ? 1f : MathF.Min(1f, DisplayChangeMonitor.SafeAreaWidth / MyComponent.Width);
        ScalingAnimations.Animate(
            MyComponent, ScalingAnimations.DefaultPivot(MyComponent), EasingFunctions.EaseOutBack, StartScale * size, size,
            Duration, Duration, 0f, AnimationType.Once, null);
    }
}
