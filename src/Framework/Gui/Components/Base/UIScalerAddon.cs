namespace Gloamcraft.Framework;

/// <summary>Shrinks its component on screens that are narrower than the design.</summary>
public class UIScalerAddon : Addon<NComponent>
{
    [Authored] public Pivot ScalingPivot = Pivot.Center;

    /// <summary>The ratio of width to height from which on the component has its full size.</summary>
    [Authored] public float MinimumAspectRatio = 1.66f;

    /// <summary>
    /// Moves the component's pivot to the middle of the screen. If it is false, the pivot moves to the anchor, if there is one.
    /// </summary>
    [Authored] public bool CenterOnScreen;
    [Authored] public Transform? Anchor;

    public virtual void UpdateScale()
    {
        var ratio = DisplayChangeMonitor.SafeAreaWidth / DisplayChangeMonitor.ScreenHeight;
        var pivot = ScalingPivot.ToVector2();
        MyComponent.ScaleFromCenter(MathF.Min(1f, ratio / MinimumAspectRatio), pivot.x, pivot.y);
        PlaceAtAnchor();
        // The position is set again in the next update, because the layout may still move the component in this frame.
        MainThreadInvoker.InvokeOnNextUpdate(() =>
        {
            if (this.Alive())
                PlaceAtAnchor();
        });
    }

    protected override void EngineStart()
    {
        base.EngineStart();
        MyComponent.AddResizeAction(UpdateScale);
        FitScreen(UpdateScale);
    }

    private void PlaceAtAnchor()
    {
        var pivot = ScalingPivot.ToVector2();
        if (CenterOnScreen)
            MyComponent.SetPivotPosition(Vector3.Zero, pivot.x, pivot.y);
        else if (Anchor.Alive())
            MyComponent.SetPivotPosition(Anchor.Position, pivot.x, pivot.y);
    }
}
