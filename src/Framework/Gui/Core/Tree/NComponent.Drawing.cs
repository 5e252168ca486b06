namespace Gloamcraft.Framework;

/// <summary>The panel that draws a component, and what a move tells widgets and panels below it.</summary>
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

    /// <summary>Raised after every move, rotation and change of scale.</summary>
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
    /// From here on components report moves again. To be called after a panel's widgets were updated: what moves later in the
    /// same frame must be reported once more.
    /// </summary>
    public static void StartInvalidationPass() => currentUpdateNumber++;

    /// <summary>Stops at groups with a panel of their own.</summary>
    public void SetPanelThatDrawsMeToMeAndMyChildren(PanelAddon? value)
    {
        panelThatDrawsMe = value;
        if (Widget is { } widget)
            HandToPanel(widget, value);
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

    /// <summary>The panel above draws from now on: the inherited one must be looked up again.</summary>
    private protected void ForgetPanelThatDrawsMe() => panelThatDrawsMe = null;

    private void InvalidateChildren()
    {
        if (Clock.Frame != frameOfUpdateNumber)
        {
            frameOfUpdateNumber = Clock.Frame;
            StartInvalidationPass();
        }

        // Widgets below an own panel move with it.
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
