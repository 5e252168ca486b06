using System.Collections;
using System.Globalization;

namespace Gloamcraft.Framework;

/// <summary>
/// Shows the items of a data provider with renderers that are copies of one template. One item can be selected. Pointer events of
/// the renderers are raised again as events of the list.
/// </summary>
public abstract partial class NBaseList : NGroup, Refreshable
{
    public const string RendererSceneObjectNameTemplate = "ItemRenderer{0:D3}";

    public static readonly EventType SelectionChanged = EventManager.CreateEventType("SelectionChanged");
    public static readonly EventType ItemRendererClicked = EventManager.CreateEventType("ItemRendererClick");
    public static readonly EventType ItemRendererHold = EventManager.CreateEventType("ItemRendererHold");
    public static readonly EventType ItemRendererPressed = EventManager.CreateEventType("ItemRendererPress");
    public static readonly EventType ItemRendererHovered = EventManager.CreateEventType("ItemRendererHover");

    [Authored] private NRenderer? rendererTemplate;
    private IList? dataProvider;
    private int selectedIndex = -1;
    private protected readonly List<NRenderer> activeRenderers = [];
    [Authored] private bool useManualSelection;
    [Authored] private bool deselectOnDoubleSelect;

    /// <summary>Whether holding an item is handled at all.</summary>
    [Authored] private bool changeSelectionOnHold = true;
    private bool doubleSelectInProgress;

    public NRenderer? RendererTemplate
    {
        get => rendererTemplate;
        set => rendererTemplate = value;
    }

    /// <summary>If true, pointer events don't change the selection.</summary>
    public bool UseManualSelection
    {
        get => useManualSelection;
        set => useManualSelection = value;
    }

    /// <summary>Whether a click on the selected item deselects it.</summary>
    public bool DeselectOnDoubleSelect
    {
        get => deselectOnDoubleSelect;
        set => deselectOnDoubleSelect = value;
    }

    /// <summary>The renderers that currently show items.</summary>
    public List<NRenderer> Renderers => activeRenderers;

    /// <summary>
    /// The items. The list is not copied. Setting it clears the selection without an event, even when it is the same list.
    /// </summary>
    public virtual IList? DataProvider
    {
        get => dataProvider;
        set
        {
            BeforeDataProviderChanged(dataProvider, value);
            dataProvider = value;
            Deselect();
            OnDataProviderChanged();
        }
    }

    /// <summary>The value is -1 when nothing is selected.</summary>
    public int SelectedIndex
    {
        get => selectedIndex;
        set
        {
            if (value == selectedIndex || dataProvider == null)
                return;
            var args = new SelectionChangedEventArgs(this, value, selectedIndex, true, true);
            Deselect();
            selectedIndex = value;
            Select();
            Dispatch(SelectionChanged, args);
        }
    }

    public object? SelectedItem
    {
        get => selectedIndex < 0 ? null : dataProvider?[selectedIndex];
        set => SelectedIndex = dataProvider?.IndexOf(value) ?? -1;
    }

    public abstract NRenderer? GetRendererForIndex(int index);

    public void Select() => GetRendererForIndex(selectedIndex)?.Select();

    /// <summary>Clears the selection without raising an event.</summary>
    public void Deselect()
    {
        GetRendererForIndex(selectedIndex)?.Deselect();
        selectedIndex = -1;
    }

    public virtual void Refresh()
    {
        for (var i = 0; i < activeRenderers.Count; i++)
            activeRenderers[i]?.Refresh();
    }

    /// <summary>Replaces an item in the data provider and in its renderer.</summary>
    public void UpdateData(int index, object? data)
    {
        if (index < 0 || index >= (dataProvider?.Count ?? 0))
        {
            EngineLog.Warning(string.Format(
                CultureInfo.InvariantCulture, "UpdateData called with invalid index {0}, ignoring.", index), this);
            return;
        }

        dataProvider![index] = data;
        if (activeRenderers.Find(renderer => renderer.Index == index) is { } bound)
            bound.Data = data;
    }

    public void UpdateRenderers()
    {
        for (var i = 0; i < dataProvider?.Count; i++)
        {
            if (GetRendererForIndex(i) is { } renderer)
                renderer.Data = dataProvider[i];
        }
    }

    public virtual void SyncStateWithRendererFromOtherList(NRenderer renderer) =>
        SetRendererState(renderer.Index, renderer.CurrentUIState);

    public virtual void SetRendererState(int index, UIState state)
    {
        if (GetRendererForIndex(index) is { } renderer)
            renderer.CurrentUIState = state;
    }

    protected virtual void BeforeDataProviderChanged(IList? oldData, IList? newData)
    {
    }

    protected virtual void OnDataProviderChanged()
    {
    }

    protected virtual NRenderer? CreateRenderer() => InstantiateRenderer(this, rendererTemplate);

    protected NRenderer? InstantiateRenderer(NGroup parent, NRenderer? template)
    {
        if (GuiUtil.InstantiateNComponent(parent, template) is not NRenderer renderer)
            return null;
        renderer.List = this;
        renderer.Index = -1;
        SafeSubscribe(renderer, UIStateChanged, args => renderer.List?.Dispatch(UIStateChanged, args));
        return renderer;
    }

    protected virtual void ActivateRenderer(NRenderer renderer)
    {
        renderer.VisibleAndEnabled = true;
        renderer.IncludeInLayout = true;
    }

    protected virtual void DeactivateRenderer(NRenderer renderer)
    {
        renderer.VisibleAndEnabled = false;
        renderer.IncludeInLayout = false;
    }

    protected override void OnAwake()
    {
        base.OnAwake();
        selectedIndex = -1;
        Subscribe(MouseEvents.OnClick, OnClicked);
        Subscribe(MouseEvents.OnHold, OnHold);
        Subscribe(MouseEvents.OnPress, OnPressed);
        Subscribe(MouseEvents.OnHover, OnHovered);
    }
}
