namespace Gloamcraft.Framework;

public partial class NGroup
{
    [Authored] private bool hasPanelAddon;
    [Authored] private bool shouldClippingMatchComponentsSize = true;
    private PanelAddon? panelAddon;

    /// <summary>
    /// Whether the group has its own panel, which draws the group and its descendants. A change moves the widgets to the new
    /// panel.
    /// </summary>
    public bool HasPanelAddon
    {
        get => hasPanelAddon;
        set
        {
            if (value == hasPanelAddon)
                return;
            hasPanelAddon = value;
            if (value)
            {
                AddPanelAddon();
            }
            else
            {
                ForgetPanelThatDrawsMe();
                if (panelAddon.Alive())
                    Destroy(panelAddon);
                panelAddon = null;
            }

            SetPanelThatDrawsMeToMeAndMyChildren(PanelThatDrawsMe);
        }
    }

    /// <summary>
    /// The group's own panel, which is created when it is missing. It is null unless <see cref="HasPanelAddon"/> is true.
    /// </summary>
    public PanelAddon? PanelAddon
    {
        get
        {
            if (!hasPanelAddon)
                return null;
            if (!panelAddon.Alive())
                AddPanelAddon();
            return panelAddon;
        }
    }

    public bool ShouldClippingMatchComponentsSize
    {
        get => shouldClippingMatchComponentsSize;
        set
        {
            if (value == shouldClippingMatchComponentsSize)
                return;
            shouldClippingMatchComponentsSize = value;
            UpdatePanelClippingIfNeeded();
        }
    }

    /// <summary>The area to which the panel clips its content, measured from the top left corner with y pointing down.</summary>
    public virtual Rect GetBoundsForMatchingClipping => new(0f, 0f, Width, Height);

    public override PanelAddon? PanelThatDrawsMe => hasPanelAddon ? PanelAddon : base.PanelThatDrawsMe;

    public override float GlobalAlpha
    {
        get => base.GlobalAlpha;
        set
        {
            if (Scalar.Approximately(value, base.GlobalAlpha))
                return;
            base.GlobalAlpha = value;
            if (PanelAddon is { } panel)
                panel.Alpha = value;
        }
    }

    public void UpdatePanelClippingIfNeeded()
    {
        if (hasPanelAddon && shouldClippingMatchComponentsSize)
            PanelAddon?.ResizeClippingToMatchComponentSize();
    }

    /// <summary>
    /// Creates the panel if the template requires one but doesn't contain it. It must exist before depths are assigned.
    /// </summary>
    protected override void EngineAwake()
    {
        base.EngineAwake();
        if (hasPanelAddon && !panelAddon.Alive())
            AddPanelAddon();
    }

    private void AddPanelAddon()
    {
        if (!this.Alive())
            return;
        panelAddon = GetComponent<PanelAddon>() ?? SceneObject.AddComponent<PanelAddon>();
        if (IsContentCreated)
            UpdatePanelClippingIfNeeded();
    }
}
