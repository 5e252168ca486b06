using System.Linq;

namespace Gloamcraft.Client;

/// <summary>
/// Turns a group into a tab window. The pages are either side by side in a panel that can be dragged, or they fade into each
/// other. It also has a row of buttons with an arrow below the current one, a title and sounds.
/// </summary>
public partial class UITabsController : Addon<NGroup>
{
    public static readonly EventType Initialized = EventManager.CreateEventType("Initialized");
    public static readonly EventType TabChanged = EventManager.CreateEventType("TabChanged");

    /// <summary>Raised when a button was clicked. A handler can consume the event to prevent the change.</summary>
    public static readonly EventType TabChangeRequested = EventManager.CreateEventType("TabChangeRequested");
    public static readonly EventType TabsMoveStarted = EventManager.CreateEventType("TabsMoveStarted");
    public static readonly EventType TabsMoveEnded = EventManager.CreateEventType("TabsMoveEnded");
    public static readonly Dimension GapWidth = new(30f);

    /// <summary>If true, the pages are arranged in a panel.</summary>
    [Authored] public bool CreateDraggablePanel = true;

    /// <summary>If true, the panel can be dragged and moves with an animation.</summary>
    [Authored] public bool DraggingEnabled = true;
    [Authored] private NLocalizedLabel? titleLabel;
    [Authored] private NGroup? content;
    [Authored] private bool showTitleInHeader;
    [Authored] private NList? tabNavigationList;
    [Authored] private NGroup? currentTabArrowPivot;
    [Authored] private float tabPivotFadeDuration;
    [Authored] private List<NComponent> tabTemplates = [];
    [Authored] private List<int> tabIndexesToRemoveInProduction = [];
    [Authored] private List<UITab> tabs = [];
    private readonly List<NComponent> tabTemplatesToInstantiate = [];
    private WindowNavigationController? slidingNavigationController;
    private bool isInitialized;

    public List<UITab> Tabs => tabs;
    public NList? TabNavigationList => tabNavigationList.OrNull();
    public UITab? CurrentTab => CurrentTabIndex is var index && index >= 0 && index < tabs.Count ? tabs[index] : null;

    public int CurrentTabIndex
    {
        get => slidingNavigationController.OrNull()?.CurrentTab ?? -1;
        set => slidingNavigationController!.CurrentTab = value;
    }

    private NGroup Content => content!;

    /// <summary>Changes the page without an animation and without a sound.</summary>
    public void InstantNavigateTo(int tab)
    {
        if (isInitialized)
            slidingNavigationController.OrNull()?.InstantNavigateToWithoutSound(tab);
        else
            InitializeTabs(tab);
    }

    public void AddTabAt(int index, NComponent template, bool signalSelection)
    {
        InitializeTabs(0);
        tabTemplates.Insert(index, template);
        tabTemplatesToInstantiate.Insert(index, template);
        tabs.Insert(index, null!);
        SetupTab(index);
        tabs[index].SiblingIndex = index;
        TabsChanged(signalSelection);
    }

    public void RemoveTabAt(int index)
    {
        InitializeTabs(0);
        var removed = tabs[index];
        RemoveEntry(tabTemplates, index);
        RemoveEntry(tabTemplatesToInstantiate, index);
        tabs.RemoveAt(index);
        removed.SceneObject.DestroyImmediate();
        CurrentTabIndex = 0;
        TabsChanged(signalSelection: true);

        // Pages that were already part of the window have no templates, so the lists can have different lengths.
        static void RemoveEntry(List<NComponent> list, int index)
        {
            if (index < list.Count)
                list.RemoveAt(index);
        }
    }

    /// <summary>The button of the current tab always stays enabled.</summary>
    public void SetTabsActive(bool active)
    {
        foreach (var button in TabNavigationList!.Renderers)
            button.Enabled = active || button.Index == CurrentTabIndex;
        draggableTabsPanel!.DraggingEnabled = active;
    }

    public void Refresh()
    {
        foreach (var tab in tabs)
            tab.Refresh();
    }

    protected override void EngineStart()
    {
        base.EngineStart();
        InitializeTabs(0);
    }

    private void InitializeTabs(int selected)
    {
        if (isInitialized)
            return;
        isInitialized = true;
        var isDebugging = OptionalModulesSettingsZL.Instance is { EnableDebugMenu: true };
        tabTemplatesToInstantiate.AddRange(
            tabTemplates.Where((_, index) => isDebugging || !tabIndexesToRemoveInProduction.Contains(index)));
        if (tabTemplatesToInstantiate.Count > 0 || tabs.Count > 0)
        {
            Initialize();
            CurrentTabIndex = selected;
        }
        MyComponent.Dispatch(Initialized);
    }

    private void Initialize()
    {
        SetupPanel();
        if (tabs.Count > 0)
        {
            foreach (var tab in tabs)
                TakePlacedTab(tab);
        }
        else
        {
            for (var i = 0; i < tabTemplatesToInstantiate.Count; i++)
            {
                tabs.Add(null!);
                SetupTab(i);
            }
        }
        draggableTabsPanel.OrNull()?.ContentGroup!.ForceResize();
        SetupTabNavigation();
        if (TabNavigationList is { } list)
        {
            SafeSubscribe(list, NBaseList.ItemRendererClicked, OnTabButtonClicked);
            SafeSubscribe(list, NBaseList.ItemRendererPressed, OnTabButtonPressed);
        }
        SafeSubscribe(slidingNavigationController!, WindowNavigationController.TabChanged, OnTabChanged);
    }

    private void TakePlacedTab(UITab tab)
    {
        if (draggableTabsPanel.Alive())
            tab.Parent = draggableTabsPanel.ContentGroup;
        tab.VisibleAndEnabled = true;
        tab.Initialize();
        if (CreateDraggablePanel)
            SetAppropriateTabLayout(tab);
    }

    private void SetupTab(int index)
    {
        if (index < 0 || index >= tabTemplatesToInstantiate.Count)
            return;
        if (tabs[index].Alive())
        {
            tabs[index].Initialize();
            return;
        }
        var holder = draggableTabsPanel.OrNull()?.ContentGroup ?? Content;
        if ((UITab?)GuiUtil.InstantiateNComponent(holder, tabTemplatesToInstantiate[index]) is not { } tab)
            return;
        SetAppropriateTabLayout(tab);
        holder.ForceResize();
        tabs[index] = tab;
        tab.Initialize();
        tab.VisibleAndEnabled = true;
    }

    /// <summary>Gives the page the size of the window's content area.</summary>
    private static void SetAppropriateTabLayout(UITab tab)
    {
        if (LayoutSettingsUtil.AddAppropriateLayoutSettings(tab) is not NRelativeSettings settings)
            return;
        settings.Width.SetRelative(1f);
        settings.Height.SetRelative(1f);
    }

    private void TabsChanged(bool signalSelection)
    {
        SetupTabNavigation();
        SetupCurrentTab(signalSelection);
        SetupContentSize();
        draggableTabsPanel!.ForceResize();
        draggableTabsPanel.ContentGroup!.ForceResize();
    }
}
