namespace Gloamcraft.Framework;

/// <summary>
/// The visible part of a component, on the same scene object. The component sets its size, alpha, visibility and panel. The
/// widget creates quads from them and notifies its panel of changes.
/// </summary>
public abstract partial class UIWidget : AddonEventDispatcher<NComponent>
{
    /// <summary>Widgets with this alpha or less aren't drawn.</summary>
    public const float AlphaThreshold = 0.001f;

    /// <summary>Components with this alpha or less count as transparent.</summary>
    public const float PseudoInvisibilityInTermsOfAlpha = 0.002f;

    [Authored] private protected Color mColor = Color.White;
    [Authored] private protected Pivot mPivot = Pivot.Center;
    [Authored] private protected float mWidth;
    [Authored] private protected float mHeight;
    [Authored] private protected int mDepth;
    private protected bool isVisible;
    [Authored] private protected Color colorOver;
    private protected UIBasePanel? panel;
    private protected UIDrawCall? drawCall;
    private protected bool geometryDirty = true;

    private static readonly Stack<UIGeometry> GeometryPool = new();

    public UIGeometry Geometry { get; private set; } = GeometryPool.TryPop(out var pooled) ? pooled : new UIGeometry();

    public float Width
    {
        get => mWidth;
        set => ChangeSize(ref mWidth, value);
    }

    public float Height
    {
        get => mHeight;
        set => ChangeSize(ref mHeight, value);
    }

    public virtual bool IsVisible
    {
        get => isVisible;
        set
        {
            if (value == isVisible)
                return;
            isVisible = value;
            MarkAsChanged(true);
        }
    }

    public Color Color
    {
        get => mColor;
        set
        {
            if (value.EqualsMemorySafe(mColor))
                return;
            mColor = value;
            MarkAsChanged(true);
        }
    }

    /// <summary>The second colour of shaders with a colour overlay.</summary>
    public Color32 ColorOver
    {
        get => colorOver;
        set
        {
            if (((Color)value).EqualsMemorySafe(colorOver))
                return;
            colorOver = value;
            MarkAsChanged(true);
        }
    }

    /// <summary>Is set to the effective alpha, and stored relative to that of the panel.</summary>
    public float Alpha
    {
        get => mColor.a;
        set
        {
            if (panel.Alive())
                value = panel.Alpha == 0f ? 0f : value / panel.Alpha;
            if (value == mColor.a)
                return;
            mColor.a = value;
            MarkAsChanged(true);
        }
    }

    public Pivot pivot
    {
        get => mPivot;
        set
        {
            if (value == mPivot)
                return;
            mPivot = value;
            MarkAsChanged(true);
        }
    }

    /// <summary>The order within the panel. Widgets with a higher depth are drawn later.</summary>
    public int depth
    {
        get => mDepth;
        set
        {
            if (value == mDepth)
                return;
            mDepth = value;
            if (panel.Alive() && IsVisible && VisibleByAlpha)
                panel.SetDirty();
        }
    }

    /// <summary>Setting it moves the widget to the list of the new panel.</summary>
    public virtual UIBasePanel? Panel
    {
        get => panel;
        set
        {
            if (ReferenceEquals(value, panel))
                return;
            panel.OrNull()?.RemoveWidget(this);
            DrawCall = null;
            panel = value;
            if (!value.Alive())
                return;
            value.AddWidget(this);
            MarkAsChanged(true);
        }
    }

    public UIDrawCall? DrawCall
    {
        get => drawCall;
        set
        {
            if (ReferenceEquals(value, drawCall))
                return;
            drawCall.OrNull()?.RemoveWidget(this);
            drawCall = value;
            value.OrNull()?.AddWidget(this);
        }
    }

    public bool VisibleByAlpha => mColor.a > AlphaThreshold;
    public bool IsDrawable => Geometry.hasVertices && isVisible && VisibleByAlpha && EngineEnabled;

    public virtual Material? material
    {
        get => null;
        set => throw new NotImplementedException(GetType().Name + " has no material setter");
    }

    public virtual Texture? mainTexture
    {
        get => material?.MainTexture;
        set => throw new NotImplementedException(GetType().Name + " has no mainTexture setter");
    }

    public void SetColorAndPreserveAlpha(Color color) => Color = color.WithAlpha(mColor.a);

    /// <summary>
    /// Notifies the panel that the widget has changed. A change of the geometry is remembered until the quads were updated.
    /// </summary>
    public virtual void MarkAsChanged(bool geometryChanged)
    {
        if (panel.Alive())
            panel.WidgetChanged(this);
        geometryDirty |= geometryChanged;
    }

    /// <summary>Marks the draw call for an update, or the panel when there is no draw call.</summary>
    public void SetDirty()
    {
        if (drawCall.Alive())
            drawCall.SetDirty();
        else if (IsVisible && VisibleByAlpha && Geometry.hasVertices && panel.Alive())
            panel.SetDirty();
    }

    public void RemoveFromPanel()
    {
        if (!panel.Alive())
            return;
        SetDirty();
        DrawCall = null;
        panel = null;
    }

    /// <summary>Updates the quads if necessary, and transforms them into the coordinates of the panel.</summary>
    public void UpdateGeometry(in Matrix4x4 worldToLocal, bool generateNormals)
    {
        if (!IsVisible || !VisibleByAlpha)
        {
            Geometry.Clear();
            return;
        }

        if (geometryDirty)
        {
            Geometry.Clear();
            OnFill(Geometry.verts, Geometry.uvs, Geometry.cols, Geometry.uvs2, Geometry.uvs3);
            geometryDirty = false;
        }

        if (Geometry.hasVertices)
            Geometry.ApplyTransform(worldToLocal, generateNormals, Transform);
    }

    /// <summary>Adds positions, texture coordinates, colours, and the second and third texture channels.</summary>
    public abstract void OnFill(
        BetterList<Vector3> verts, BetterList<Vector2> uvs, BetterList<Color32> cols, BetterList<Vector2> uvs2,
        BetterList<Vector2> uvs3);

    protected override void EngineAwake()
    {
        try
        {
            if (NApplication.IsPlaying)
                OnAwake();
            else
                OnAwakeEditMode();
        }
        catch (Exception e)
        {
            NLog.FatalError("Exception during UIWidget.OnAwake()", e);
        }
    }

    protected override void EngineStart()
    {
        if (NApplication.IsPlaying)
            OnStart();
        else
            OnStartEditMode();
    }

    protected override void EngineEnable() => MarkAsChanged(true);

    protected override void EngineDisable() => MarkAsChanged(true);

    protected override void EngineFieldsAnimated() => MarkAsChanged(true);

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        // Otherwise the widget would stay in the panel's list until the next complete rebuild.
        panel.OrNull()?.RemoveWidget(this);
        RemoveFromPanel();
        GeometryPool.Push(Geometry);
        Geometry = new UIGeometry();
    }

    protected virtual void OnAwake()
    {
    }

    protected virtual void OnAwakeEditMode()
    {
    }

    protected virtual void OnStart()
    {
    }

    protected virtual void OnStartEditMode()
    {
    }

    private void ChangeSize(ref float field, float value)
    {
        if (!NBaseComponent.IgnoreApproximatelyChecks && NApplication.IsPlaying && MathUtil.Approximately(value, field))
            return;
        field = value;
        MarkAsChanged(true);
    }

    /// <summary>Sets a field that affects the geometry.</summary>
    private protected void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        MarkAsChanged(true);
    }
}
