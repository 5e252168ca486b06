namespace Gloamcraft.Framework;

public partial class NGroup
{
    [Authored] private bool hasPanelAddon;
    [Authored] private bool shouldClippingMatchComponentsSize = true;
    private PanelAddon? panelAddon;

    /// <summary>Whether the group draws itself and what is below it. A switch hands the widgets over.</summary>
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

    /// <summary>The own panel, made when it is missing; none without <see cref="HasPanelAddon"/>.</summary>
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

    /// <summary>The rectangle that the panel's clipping matches, from the top-left corner, y downwards.</summary>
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

    /// <summary>A template may ask for a panel without bringing one; whoever hands out depths must find it.</summary>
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
