namespace Gloamcraft.Framework;

/// <summary>A sized element. Its size is kept in scaled units; a change that nobody would see is skipped.</summary>
public abstract class NBaseComponent : SceneBehaviourProxyEventDispatcher
{
    private List<Action<float>>? resizeWidthActions;
    private List<Action<float>>? resizeHeightActions;
    private List<Action>? resizeActions;
    [Authored] private Dimension width;
    [Authored] private Dimension height;

    /// <summary>Makes the dispatcher of every component, when one is installed.</summary>
    public static Func<NBaseComponent, EventDispatcher>? EventDispatcherInstatiator { get; set; }

    /// <summary>Process-wide: while it is set, sizes are applied and announced even when nothing visible changes.</summary>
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

    /// <summary>In pixels, from the top left of the screen. Also for what a parent shrinks to fit a narrow screen.</summary>
    public Rect ScreenRect
    {
        get
        {
            // An NRoot makes the screen two world units high.
            var pixel = 2f / Screen.Height;
            var (corner, size) = (Transform.Position / pixel, Transform.TransformVector(new Vector3(Width, Height)) / pixel);
            return new Rect((Screen.Width - 1) * 0.5f + corner.x, (Screen.Height - 1) * 0.5f - corner.y, size.x, size.y);
        }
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

    /// <summary>Announces the size as it is: a group lays its children out again.</summary>
    public void ForceResize() => SizeChanged();

    public void InvalidateComponent() => OnComponentInvalidated();

    /// <summary>Whether the two rectangles on the screen overlap; touching is not enough.</summary>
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
