namespace Gloamcraft.Framework;

/// <summary>Finds the panel that draws a component, and notifies widgets and panels when the component moves.</summary>
public partial class NComponent
{
    private static readonly Predicate<NComponent> NotYetInvalidated =
        component => !NComponentHasPanel(component) && component.lastUpdateWhenInvalidationOccured != currentUpdateNumber;

    private static readonly Predicate<NComponent> WithoutPanel = component => !NComponentHasPanel(component);

    private static readonly Predicate<NComponent> NotBelowPanel = component => !NComponentHasPanel(component.Parent);

    private static int currentUpdateNumber;
    private static int frameOfUpdateNumber = -1;

    private PanelAddon? panelThatDrawsMe;
    private int lastUpdateWhenInvalidationOccured = -1;

    /// <summary>Raised after every change of the position, rotation or scale.</summary>
    public event Action? OnMoved;

    public virtual PanelAddon? PanelThatDrawsMe
    {
        get
        {
            if (!panelThatDrawsMe.Alive() && Parent is { } parent)
                panelThatDrawsMe = parent.PanelThatDrawsMe;
            return panelThatDrawsMe;
        }
    }

    public static bool NComponentHasPanel(NComponent? component) => component is NGroup { HasPanelAddon: true };

    public static PanelAddon? GetPanelAddon(NComponent? component) => (component as NGroup)?.PanelAddon;

    /// <summary>
    /// Makes components report their movements again. It must be called after a panel has updated its widgets, because a
    /// component reports only its first movement between two such calls.
    /// </summary>
    public static void StartInvalidationPass() => currentUpdateNumber++;

    /// <summary>Sets the panel for this component and its descendants, except for groups with their own panel.</summary>
    public void SetPanelThatDrawsMeToMeAndMyChildren(PanelAddon? value)
    {
        panelThatDrawsMe = value;
        if (Widget is { } widget)
            SetWidgetPanel(widget, value);
        var children = NTransform;
        for (var i = 0; i < children.Count; i++)
        {
            if (children[i] is var child && child.Alive() && !NComponentHasPanel(child))
                child.SetPanelThatDrawsMeToMeAndMyChildren(value);
        }
    }

    public void InvalidatePosition() => OnMove();

    protected virtual void OnMove()
    {
        InvalidateChildren();
        MarkPanelAddonsAsMoved();
        OnMoved?.Invoke();
    }

    /// <summary>Clears the cached panel, so that it is searched again in the parents.</summary>
    private protected void ForgetPanelThatDrawsMe() => panelThatDrawsMe = null;

    private void InvalidateChildren()
    {
        if (Clock.Frame != frameOfUpdateNumber)
        {
            frameOfUpdateNumber = Clock.Frame;
            StartInvalidationPass();
        }

        // Widgets that are drawn by this component's own panel move with the panel.
        if (NComponentHasPanel(this))
            return;
        var filter = PanelThatDrawsMe is { UpdatingWidgetsInProgress: true } ? WithoutPanel : NotYetInvalidated;
        foreach (var component in NTransform.StaticPostOrderTraversal(filter))
        {
            component.lastUpdateWhenInvalidationOccured = currentUpdateNumber;
            component.OnComponentInvalidated();
        }
    }

    private void MarkPanelAddonsAsMoved()
    {
        if (GetPanelAddon(this) is { } own)
        {
            own.MarkAsChanged();
            return;
        }

        foreach (var component in NTransform.StaticPostOrderTraversal(NotBelowPanel, enumerateSelf: false))
            GetPanelAddon(component)?.MarkAsChanged();
    }
}
