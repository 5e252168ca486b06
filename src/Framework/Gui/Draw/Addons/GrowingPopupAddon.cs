namespace Gloamcraft.Framework;

/// <summary>
/// Animates a popup from a slightly smaller size when it becomes visible. On a screen that is too narrow, the popup stays
/// smaller.
/// </summary>
public sealed class GrowingPopupAddon : Addon<PopupGroup>
{
    private const float StartScale = 0.9f;
    private const float Duration = 0.2f;

    /// <summary>Whether the popup's content adapts to narrow screens by itself.</summary>
    [Authored] private bool contentFitsScreen;

    protected override void EngineUpdate()
    {
        if (MyComponent.IsTransparent || !PopupManager.Instance.IsPopupOpened(MyComponent))
            return;
        EngineEnabled = false;
        FitScreen(ScaleToScreen);
        var size = MyComponent.Transform.LocalScale.x;
        ScalingAnimations.Animate(
            MyComponent, ScalingAnimations.DefaultPivot(MyComponent), EasingFunctions.EaseOutBack, StartScale * size, size,
            Duration, Duration, 0f, AnimationType.Once, null);
    }

    private void ScaleToScreen()
    {
        ScalingAnimations.StopScaling(MyComponent);
        MyComponent.ScaleFromCenter(
            contentFitsScreen ? 1f : MathF.Min(1f, DisplayChangeMonitor.SafeAreaWidth / MyComponent.Width));
    }
}
