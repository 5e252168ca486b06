/*
 * Combines each component's own alpha, visibility and enabled flag with the effective values of
 * its parent, and passes the results to the widget and the UI state. The setters of own values
 * update this component and then its descendants through the TakeParent methods, while the setters
 * of effective values leave the descendants to their caller. OnParentChange refreshes all three
 * when the parent or the hiding by screen size changes. TakeParentState fills the stored values
 * when the component awakes.
 */
namespace Gloamcraft.Framework;

/// <summary>
/// The alpha, visibility and enabled state. Each has the component's own value and an effective value, which also depends on all
/// ancestors. The effective values are stored, so a change immediately updates all descendants, parents first.
/// </summary>
public partial class NComponent
{
    private float globalAlpha = 1f;
    [Authored] private float alpha = 1f;
    [Authored] private bool visible = true;
    private bool globalVisible = true;
    [Authored] private bool isEnabled = true;
    private bool globalIsEnabled = true;

    /// <summary>Raised whenever the effective alpha is set.</summary>
    public event Action? OnAlphaChanged;

    public float Alpha
    {
        get => alpha;
        set
        {
            value = Scalar.Clamp01(value);
            // Compared after clamping, so setting 1.5 on an opaque component does nothing.
            if (Scalar.Approximately(value, alpha))
                return;
            alpha = value;
            UpdateGlobalAlphas();
        }
    }

    public virtual float GlobalAlpha
    {
        get => globalAlpha;
        set
        {
            globalAlpha = value;
            // Handlers already read the new GlobalAlpha, but the widget still has its old alpha.
            OnAlphaChanged?.Invoke();
            if (Widget is { } widget)
                widget.Alpha = value;
        }
    }

    public bool IsTransparent => MathUtil.LessOrApproximatelyEqual(alpha, UIWidget.PseudoInvisibilityInTermsOfAlpha);
    public bool IsGloballyTransparent =>
        MathUtil.LessOrApproximatelyEqual(globalAlpha, UIWidget.PseudoInvisibilityInTermsOfAlpha);

    public bool Visible
    {
        // This is more than a plain read: ShouldBeHiddenDueToScreenSize may notice that the hiding
        // has changed and then update the stored state.
        get => visible && !ShouldBeHiddenDueToScreenSize;
        set
        {
            // Compares the field, because the getter also returns false when the screen is too
            // small.
            if (value == visible)
                return;
            visible = value;
            GlobalVisible = value && (Parent?.GlobalVisible ?? true);
            UpdateVisibilityOfDescendants();
        }
    }

    public virtual bool GlobalVisible
    {
        get => globalVisible && !ShouldBeHiddenDueToScreenSize;
        set
        {
            globalVisible = value;
            if (Widget is { } widget)
                widget.IsVisible = value && !ShouldBeHiddenDueToScreenSize;
        }
    }

    public bool IsVisibleAndNotTransparent => Visible && !IsTransparent;
    public bool IsGloballyVisibleAndNotTransparent => GlobalVisible && !IsGloballyTransparent;

    public bool Enabled
    {
        get => isEnabled && !ShouldBeHiddenDueToScreenSize;
        set
        {
            if (value == isEnabled)
                return;
            isEnabled = value;
            GlobalIsEnabled = value && (Parent?.GlobalIsEnabled ?? true);
            // Level order matters, because TakeParentEnabled reads the effective value that the
            // parent has just stored.
            foreach (var descendant in NTransform.StaticLevelOrderTraversal(enumerateSelf: false))
                descendant.TakeParentEnabled();
        }
    }

    public bool GlobalIsEnabled
    {
        get => globalIsEnabled && !ShouldBeHiddenDueToScreenSize;
        set
        {
            // Without this check, each refresh of the tree would run InitializeUIState and could
            // replace Down or a drag state.
            if (value == globalIsEnabled)
                return;
            globalIsEnabled = value;
            OnGlobalEnabledChanged();
        }
    }

    public bool VisibleAndEnabled
    {
        // Reads effective values, while the setter writes own ones. It can return false right
        // after being set to true, for example under a hidden parent.
        get => globalIsEnabled && globalVisible;
        set
        {
            Visible = value;
            Enabled = value;
        }
    }

    public bool VisibleAndIncludeInLayout
    {
        set
        {
            Visible = value;
            includeInLayout = value;
        }
    }

    public bool EnableAndIncludeInLayout
    {
        set
        {
            Enabled = value;
            includeInLayout = value;
        }
    }

    public bool VisibleEnabledAndIncludeInLayout
    {
        set
        {
            Visible = value;
            includeInLayout = value;
            Enabled = value;
        }
    }

    /// <summary>Setting the layer also sets it for all descendants.</summary>
    public virtual int Layer
    {
        get => SceneObject.Layer;
        set
        {
            // The recursion stops at a component that already has the layer, so its descendants
            // aren't visited.
            if (value == SceneObject.Layer)
                return;
            SceneObject.Layer = value;
            var children = NTransform;
            for (var i = 0; i < children.Count; i++)
                children[i].Layer = value;
        }
    }

    public void UpdateGlobalAlphas()
    {
        TakeParentAlpha();
        foreach (var descendant in NTransform.StaticLevelOrderTraversal(enumerateSelf: false))
            descendant.TakeParentAlpha();
    }

    protected virtual void OnGlobalEnabledChanged() => InitializeUIState();

    /// <summary>
    /// ShouldBeHiddenDueToScreenSize also calls this, with a null oldParent and the current parent,
    /// so overrides mustn't take a null oldParent as proof that the component was just added.
    /// </summary>
    protected virtual void OnParentChange(NGroup? oldParent, NGroup? newParent)
    {
        NTransform.Parent = newParent?.NTransform;
        if (newParent != null)
        {
            foreach (var component in NTransform.StaticLevelOrderTraversal())
            {
                component.TakeParentVisibility();
                component.TakeParentEnabled();
                component.TakeParentAlpha();
            }

            Layer = newParent.Layer;
        }
        else
        {
            GlobalAlpha = alpha;
            GlobalVisible = visible;
            GlobalIsEnabled = isEnabled;
        }

        OnComponentInvalidated();
        if (newParent != null && !NComponentHasPanel(this))
            SetPanelThatDrawsMeToMeAndMyChildren(newParent.PanelThatDrawsMe);
        // The qualifier is needed, because the parameter has the same name as the field.
        this.oldParent = newParent;
    }

    /// <summary>Updates the effective values after an animation has changed the component's own values.</summary>
    protected override void EngineFieldsAnimated()
    {
        // An animation writes the field directly and so bypasses the clamping in the Alpha setter.
        alpha = Scalar.Clamp01(alpha);
        UpdateGlobalAlphas();
        var effective = visible && (Parent?.GlobalVisible ?? true);
        if (effective == GlobalVisible)
            return;
        GlobalVisible = effective;
        UpdateVisibilityOfDescendants();
    }

    // At this time no component is initialised, so widgets aren't updated and no events are raised.
    private void TakeParentState()
    {
        // The parent's values are read as stored, so the parent must have taken its own state
        // before.
        var parent = Parent;
        globalAlpha = alpha * (parent?.GlobalAlpha ?? 1f);
        globalIsEnabled = isEnabled && (parent?.GlobalIsEnabled ?? true);
        globalVisible = visible && (parent?.GlobalVisible ?? true);
    }

    /// <summary>
    /// An alpha of 0.5 under a parent with an effective 0.5 gives 0.25, and a child with 0.8 below
    /// that gets 0.2.
    /// </summary>
    private void TakeParentAlpha() => GlobalAlpha = alpha * (Parent?.GlobalAlpha ?? 1f);

    /// <summary>
    /// Uses the stored flag, because reading the property can call OnParentChange, which calls this
    /// method again.
    /// </summary>
    private void TakeParentVisibility() =>
        GlobalVisible = visible && !shouldBeHiddenDueToScreenSize && (Parent?.GlobalVisible ?? true);

    private void TakeParentEnabled() =>
        GlobalIsEnabled = isEnabled && !shouldBeHiddenDueToScreenSize && (Parent?.GlobalIsEnabled ?? true);

    private void UpdateVisibilityOfDescendants()
    {
        foreach (var descendant in NTransform.StaticLevelOrderTraversal(enumerateSelf: false))
            descendant.TakeParentVisibility();
    }
}
