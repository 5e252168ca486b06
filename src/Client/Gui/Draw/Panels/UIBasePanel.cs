namespace Gloamcraft.Client;

/// <summary>Gathers the widgets that it draws, and what changed of them. Widgets report; a pass once a frame does the work.</summary>
public abstract partial class UIBasePanel : AddonEventDispatcher<NGroup>
{
    /// <summary>The next geometry update rebuilds all draw calls.</summary>
    public bool rebuildPanel = true;
    public bool needToSort;

    /// <summary>By ascending depth whenever <see cref="needToSort"/> is clear.</summary>
    public readonly BetterList<UIWidget> ChildWidgets = new();

    /// <summary>Changed widgets are being processed right now.</summary>
    [Shell] public bool UpdatingWidgetsInProgress { get; private protected set; }

    /// <summary>The group's effective alpha. Writing it has no effect: the pass looks for itself.</summary>
    public float Alpha
    {
        get => MyComponent.GlobalAlpha;
        set { }
    }

    public void SetDirty()
    {
        rebuildPanel = true;
        needToSort = true;
    }

    [Shell]
    public void AddWidget(UIWidget? widget)
    {
    }

    [Shell]
    public void RemoveWidget(UIWidget? widget)
    {
    }

    [Shell]
    public void WidgetChanged(UIWidget widget)
    {
    }

    [Shell]
    public void LabelChanged(UIWidget widget)
    {
    }
}
