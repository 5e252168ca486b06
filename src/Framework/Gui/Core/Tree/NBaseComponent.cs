namespace Gloamcraft.Framework;

/// <summary>
/// An element with a size, which is stored in scaled pixels. Changes that are too small to be visible are ignored.
/// </summary>
public abstract class NBaseComponent : SceneBehaviourProxyEventDispatcher
{
    private List<Action<float>>? resizeWidthActions;
    private List<Action<float>>? resizeHeightActions;
    private List<Action>? resizeActions;
    [Authored] private Dimension width;
    [Authored] private Dimension height;

    /// <summary>If it is set, this function creates the event dispatcher of every component.</summary>
    public static Func<NBaseComponent, EventDispatcher>? EventDispatcherInstatiator { get; set; }

    /// <summary>While this is true, resizing any component has an effect even if its size stays the same.</summary>
    public static bool IgnoreApproximatelyChecks { get; private set; }

    public float Width
    {
        get => width.ActualValue;
        set
        {
            if (IsUnchanged(value, Width))
                return;
            Resize(value, Height);
            WidthChanged();
        }
    }

    public float Height
    {
        get => height.ActualValue;
        set
        {
            if (IsUnchanged(value, Height))
                return;
            Resize(Width, value);
            HeightChanged();
        }
    }

    /// <summary>
    /// The component's area in pixels, measured from the top left corner of the screen. It includes the scale of its parents.
    /// </summary>
    public Rect ScreenRect
    {
        get
        {
            // An NRoot scales its content so that the screen is two world units high.
            var pixel = 2f / Screen.Height;
            var corner = Transform.Position / pixel;
            var size = Transform.TransformVector(new Vector3(Width, Height)) / pixel;
            return new Rect((Screen.Width - 1) * 0.5f + corner.x, (Screen.Height - 1) * 0.5f - corner.y, size.x, size.y);
        }
    }

    /// <summary>Exchanges the width with the stored one, so that a second call undoes the change.</summary>
    public void ExchangeWidth(ref Dimension stored)
    {
        Dimension former = Width;
        Width = stored;
        stored = former;
    }

    /// <summary>Exchanges the height with the stored one, so that a second call undoes the change.</summary>
    public void ExchangeHeight(ref Dimension stored)
    {
        Dimension former = Height;
        Height = stored;
        stored = former;
    }

    public void Resize(float newWidth, float newHeight)
    {
        var sameWidth = MathUtil.Approximately(Width, newWidth);
        var sameHeight = MathUtil.Approximately(Height, newHeight);
        if (!IgnoreApproximatelyChecks && sameWidth && sameHeight && NApplication.IsPlaying)
            return;
        Dimension.Assign(ref width, newWidth);
        Dimension.Assign(ref height, newHeight);
        SizeChanged();
        if (!sameWidth)
            Run(resizeWidthActions, newWidth);
        if (!sameHeight)
            Run(resizeHeightActions, newHeight);
        if (!sameWidth || !sameHeight)
        {
            for (var i = 0; i < resizeActions?.Count; i++)
                resizeActions[i]();
        }
    }

    public void ResizeThatIgnoresApproximatelyChecks(float newWidth, float newHeight)
    {
        var before = IgnoreApproximatelyChecks;
        IgnoreApproximatelyChecks = true;
        try
        {
            Resize(newWidth, newHeight);
        }
        finally
        {
            IgnoreApproximatelyChecks = before;
        }
    }

    /// <summary>Raises the events of a size change although the size is the same. A group updates its layout.</summary>
    public void ForceResize() => SizeChanged();

    public void InvalidateComponent() => OnComponentInvalidated();

    /// <summary>Returns whether the two areas overlap on the screen. Touching edges don't count.</summary>
    public bool Overlaps(NBaseComponent component) => ScreenRect.Overlaps(component.ScreenRect);

    public void AddResizeWidthAction(Action<float> callback) => (resizeWidthActions ??= []).Add(callback);

    public void RemoveResizeWidthAction(Action<float> callback) => resizeWidthActions?.Remove(callback);

    public void AddResizeHeightAction(Action<float> callback) => (resizeHeightActions ??= []).Add(callback);

    public void RemoveResizeHeightAction(Action<float> callback) => resizeHeightActions?.Remove(callback);

    public void AddResizeAction(Action callback) => (resizeActions ??= []).Add(callback);

    protected override EventDispatcher CreateEventDispatcher() =>
        EventDispatcherInstatiator?.Invoke(this) ?? base.CreateEventDispatcher();

    protected virtual void WidthChanged()
    {
    }

    protected virtual void HeightChanged()
    {
    }

    protected virtual void SizeChanged()
    {
    }

    protected virtual void OnComponentInvalidated()
    {
    }

    public abstract void SyncWidth(float newWidth);

    public abstract void SyncHeight(float newHeight);

    private static bool IsUnchanged(float value, float current) =>
        !IgnoreApproximatelyChecks && NApplication.IsPlaying && MathUtil.Approximately(value, current);

    private static void Run(List<Action<float>>? actions, float size)
    {
        for (var i = 0; i < actions?.Count; i++)
            actions[i](size);
    }
}
