namespace Gloamcraft.Client;

/// <summary>
/// The drawable half of a component, on the same scene object. The component pushes size, alpha, visibility and panel into
/// it; the widget turns them into quads and tells its panel when something changed.
/// </summary>
public abstract partial class UIWidget : AddonEventDispatcher<NComponent>
{
    /// <summary>At or below it a widget isn't drawn.</summary>
    public const float AlphaThreshold = 0.001f;

    /// <summary>At or below it a component counts as transparent.</summary>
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

    public UIGeometry Geometry { get; } = new();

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

    /// <summary>The second colour of the colour-over shader feature.</summary>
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

    /// <summary>Given as the effective alpha, kept relative to the panel's.</summary>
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

    /// <summary>Order inside the panel; higher draws later.</summary>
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

    /// <summary>Setting it moves the widget from one panel's list to the other's.</summary>
    [Shell]
    public virtual UIBasePanel? Panel
    {
        get => panel;
        set => panel = value;
    }

    [Shell]
    public UIDrawCall? DrawCall
    {
        get => drawCall;
        set => drawCall = value;
    }

    public bool VisibleByAlpha => mColor.a > AlphaThreshold;
    public bool IsDrawable => Geometry.hasVertices && isVisible && VisibleByAlpha && EngineEnabled;

    /// <summary>Shared by all widgets: copy the four corners before asking another one.</summary>
    [Shell] public virtual Vector3[] localCorners => new Vector3[4];
    [Shell] public virtual Vector3[] worldCorners => new Vector3[4];
    [Shell] public virtual Vector2 localSize => new(mWidth, mHeight);
    [Shell] public virtual Vector2 pivotOffset => default;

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

    /// <summary>Tells the panel; whether the quads must be built again is remembered until they are.</summary>
    public virtual void MarkAsChanged(bool geometryChanged)
    {
        if (panel.Alive())
            panel.WidgetChanged(this);
        geometryDirty |= geometryChanged;
    }

    [Shell]
    public void SetDirty()
    {
    }

    [Shell] public void RemoveFromPanel() => panel = null;

    [Shell] public bool UpdateGeometry(in Matrix4x4 worldToLocal, bool generateNormals) => false;

    [Shell] public Bounds CalculateBounds() => default;

    [Shell] public Bounds CalculateBounds(Transform? relativeParent) => default;

    /// <summary>Fills positions, texture coordinates, colours, and the second and third texture channel.</summary>
    public abstract void OnFill(
        BetterList<Vector3> verts, BetterList<Vector2> uvs, BetterList<Color32> cols, BetterList<Vector2> uvs2, BetterList<Vector2> uvs3);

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
}
