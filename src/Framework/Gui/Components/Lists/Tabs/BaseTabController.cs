using System.Globalization;

namespace Gloamcraft.Framework;

/// <summary>Shows one of several tabs, and a button for each.</summary>
public class BaseTabController : SceneBehaviourProxyEventDispatcher
{
    public static readonly EventType TabChanged = EventManager.CreateEventType("Tab Changed");

    private static readonly NLogger Logger = new("BaseTabController");

    private List<BaseTab>? tabs;
    private BaseTab? currentlyShowing;
    [Authored] private NBaseList? buttonList;
    [Authored] private NGroup? contentGroup;
    [Authored] private TabButtonRenderer.ColorScheme activeTabColor = TabButtonRenderer.ColorScheme.Gray;
    [Authored] private Dimension tabWidth;
    [Authored] private int tabLabelFontSize;

    public List<BaseTab>? Tabs
    {
        get => tabs;
        set
        {
            var old = tabs;
            tabs = value;
            RenderTabs(old);
        }
    }

    public BaseTab? CurrentlyShowing { get => currentlyShowing; set => currentlyShowing = value; }
    public NGroup? ContentGroup => contentGroup.OrNull();
    public NBaseList? ButtonList => buttonList.OrNull();
    public TabButtonRenderer.ColorScheme ActiveTabColor { get => activeTabColor; set => activeTabColor = value; }

    /// <summary>0 keeps the width of the buttons.</summary>
    public Dimension TabWidth { get => tabWidth; set => tabWidth = value; }

    /// <summary>0 keeps the font size of the labels.</summary>
    public int TabLabelFontSize { get => tabLabelFontSize; set => tabLabelFontSize = value; }
    public int CurrentTabIndex { get; set; }

    public virtual void ChangeCurrentlyShowingTab(BaseTab? tab)
    {
        if (ReferenceEquals(tab, currentlyShowing))
            return;
        currentlyShowing.OrNull()?.Hide();
        currentlyShowing = tab;
        tab?.Show();
        CurrentTabIndex = tab == null ? -1 : tabs?.IndexOf(tab) ?? -1;
        UpdateTabButtonsWhenTabChanges();
        contentGroup!.ForceResize();
    }

    /// <summary>Shows the tab of the given type, if there is one.</summary>
    public virtual void SetCurrentlyShowingTab(Enum tabType)
    {
        if (FindTabByType(tabType) is { } tab)
            ChangeCurrentlyShowingTab(tab);
    }

    public BaseTab? FindTabByType(Enum tabType) => tabs?.Find(tab => ValueOf(tab.TabType) == ValueOf(tabType));

    public void UnsubscribeTabs() => tabs?.ForEach(tab => tab.Unsubscribe());

    protected override void EngineStart()
    {
        base.EngineStart();
        buttonList!.Subscribe(NBaseList.SelectionChanged, OnTabSelectionChanged);
    }

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        ButtonList?.Unsubscribe(NBaseList.SelectionChanged, OnTabSelectionChanged);
    }

    protected virtual void InstantiateTabButtons()
    {
        buttonList!.DataProvider = tabs;
        buttonList.SelectedIndex = 0;
    }

    protected virtual void UpdateTabButtonsWhenTabChanges()
    {
        var list = buttonList!;
        list.SelectedIndex = currentlyShowing == null ? -1 : tabs!.IndexOf(currentlyShowing);
        for (var i = 0; i < list.DataProvider?.Count; i++)
        {
            if (list.GetRendererForIndex(i) is not TabButtonRenderer button)
            {
                Logger.FatalError("Tab is not of type TabButtonRenderer!", this);
                continue;
            }

            if (TabLabelFontSize > 0)
                button.SetLabelFontSize(TabLabelFontSize);
            button.SetWidth(TabWidth);
            button.UpdateVisualsAndStates(activeTabColor);
        }

        list.ForceResize();
    }

    protected virtual void OnTabButtonPress(EventArgs args) =>
        GuiAudioSettings.Instance.PlaySound(GuiAudioSettings.Instance.TabPressSound);

    protected virtual void OnTabButtonClick(EventArgs args) =>
        GuiAudioSettings.Instance.PlaySound(GuiAudioSettings.Instance.TabReleaseSound);

    protected virtual void OnTabSelectionChanged(EventArgs args)
    {
        var change = (NBaseList.SelectionChangedEventArgs)args;
        if (tabs == null || change.NewIndex < 0 || change.NewIndex >= tabs.Count)
            return;
        ChangeCurrentlyShowingTab(tabs[change.NewIndex]);
        Dispatch(TabChanged, new TabChangedEventArgs(this, change.OldIndex, change.NewIndex));
    }

    private static int ValueOf(Enum value) => Convert.ToInt32(value, CultureInfo.InvariantCulture);

    private void RenderTabs(List<BaseTab>? old)
    {
        if (tabs is not { Count: > 0 })
            throw new InvalidOperationException("Tab navigation controller is not setup properly!");
        // The following changes of the selection are not made by the user.
        buttonList!.Unsubscribe(NBaseList.SelectionChanged, OnTabSelectionChanged);
        RetireTabs(old);
        if (currentlyShowing == null || !tabs.Contains(currentlyShowing))
            currentlyShowing = tabs[0];
        foreach (var tab in tabs)
        {
            tab.Subscribe();
            tab.TabActive = tab == currentlyShowing;
            tab.Parent = contentGroup;
        }

        contentGroup!.ForceResize();
        InstantiateTabButtons();
        UpdateTabButtonsWhenTabChanges();
        SafeSubscribe(buttonList, NBaseList.ItemRendererPressed, OnTabButtonPress);
        SafeSubscribe(buttonList, NBaseList.ItemRendererClicked, OnTabButtonClick);
        SafeSubscribe(buttonList, NBaseList.SelectionChanged, OnTabSelectionChanged);
    }

    /// <summary>Hides tabs that are no longer in the list.</summary>
    private void RetireTabs(List<BaseTab>? old)
    {
        foreach (var tab in old ?? [])
        {
            if (tab.Alive() && !tabs!.Contains(tab))
            {
                tab.Hide();
                tab.Unsubscribe();
            }
        }
    }

    public class TabChangedEventArgs(IEventDispatcher? target, int oldTabIndex, int newTabIndex) : EventArgs(target, false, false)
    {
        public int OldTabIndex { get; set; } = oldTabIndex;
        public int NewTabIndex { get; set; } = newTabIndex;
    }
}
