/*
 * Keeps currentTab as the value that the button row, the contents and the listeners follow.
 * SetupNavigation fills the row and schedules the first selection; afterwards, selections in the
 * row and external tab requests arrive as events and go through the CurrentTab setter, which
 * ignores an unchanged index and plays a sound. Changes end in SetCurrentTabWithoutSound, which
 * scrolls, selects the button and raises TabChanged. NavigateTo alone moves the contents and
 * leaves the selection as it is.
 */
using System.Collections;

namespace Gloamcraft.Framework;

/// <summary>
/// Synchronises a window's current tab with the selection in its row of buttons and with its contents. A strategy moves the
/// contents.
/// </summary>
public class WindowNavigationController : SceneBehaviourProxyEventDispatcher
{
    public static readonly EventType TabChanged = EventManager.CreateEventType("Tab changed");

    [Authored] private NBaseList? navigationList;
    [Authored] private NavigationStrategy? navigationStrategy;
    [Authored] private int startingTabIndex;

    /// <summary>Whether the scene's navigation instruction is ignored when the first tab is selected.</summary>
    [Authored] private bool shouldIgnoreNavigationInstruction;
    private int currentTab = -1;

    public NBaseList? NavigationList { get => navigationList.OrNull(); set => navigationList = value; }
    public NavigationStrategy? NavigationStrategy { get => navigationStrategy.OrNull(); set => navigationStrategy = value; }
    public int StartingTabIndex { get => startingTabIndex; set => startingTabIndex = value; }

    /// <summary>The value is -1 before the first tab was selected.</summary>
    public int CurrentTab
    {
        get => currentTab;
        set
        {
            if (value == currentTab)
                return;
            SetCurrentTabWithoutSound(value);
            GuiAudioSettings.Instance.PlaySound(GuiAudioSettings.Instance.PageTurnSound);
        }
    }

    public bool NavigationVisibleAndEnabled
    {
        get => NavigationList is { VisibleAndEnabled: true };
        set => ShowNavigation(value);
    }

    public void ShowNavigation(bool show)
    {
        if (NavigationList is { } list)
            list.VisibleAndEnabled = show;
    }

    /// <summary>Creates the buttons. The first tab is shown in a later update, after the layout of the contents.</summary>
    public void SetupNavigation(IList tabs)
    {
        if (NavigationList is { } list)
            list.DataProvider = tabs;
        if (NavigationStrategy != null)
        {
            FollowNavigationInstruction();
            // The index is read when the callback runs, so a StartingTabIndex set before then
            // still counts, and a tab selected in the meantime is replaced. The controller may
            // have been destroyed by then.
            MainThreadInvoker.Invoke(() =>
            {
                if (this.Alive())
                    InstantNavigateToWithoutSound(startingTabIndex);
            });
        }

        OnSetupNavigation();
    }

    /// <summary>
    /// Unlike the setter, this runs in full even if the tab is already current. If an instruction
    /// leads to tab 3 at first, listeners get 3 with the old index -1, and after the deferred
    /// selection 3 with the old index 3.
    /// </summary>
    public void SetCurrentTabWithoutSound(int tab)
    {
        var old = currentTab;
        // Must be stored before SelectedIndex is set, because the handler of SelectionChanged
        // would otherwise see a different index and start the change again, with a sound.
        currentTab = tab;
        NavigateTo(tab);
        if (NavigationList is { } list)
            list.SelectedIndex = tab;
        Dispatch(TabChanged, new TabChangedEventArgs(this, tab, old));
    }

    public void InstantNavigateToWithoutSound(int tab)
    {
        // Jumping first leaves the following NavigateTo little or no distance to animate.
        NavigationStrategy?.InstantNavigateTo(tab);
        SetCurrentTabWithoutSound(tab);
    }

    public void NavigateTo(int tab) => NavigationStrategy?.NavigateTo(tab);

    protected override void EngineAwake()
    {
        base.EngineAwake();
        // Outside play mode, neither the subscriptions nor OnAwake run.
        if (!NApplication.IsPlaying)
            return;
        if (NavigationList is { } list)
            SafeSubscribe(list, NBaseList.SelectionChanged, HandleSelectionChanged);
        SafeSubscribe(Navigation.Instance, Navigation.ChangeTab, HandleExternalTabChange);
        OnAwake();
    }

    protected virtual void OnSetupNavigation()
    {
    }

    protected virtual void OnAwake()
    {
    }

    private void FollowNavigationInstruction()
    {
        if (shouldIgnoreNavigationInstruction
            || Navigation.Instance.LastNavigationInstruction is not { SceneInstructionType: InstructionType.GoToTab } instruction
            || instruction.SceneInstructionId == SceneNavigationInstruction.DefaultTabIndex)
        {
            return;
        }
        // Replaces the configured index, so that the deferred selection in SetupNavigation stays
        // on the requested tab.
        startingTabIndex = instruction.SceneInstructionId;
        CurrentTab = startingTabIndex;
    }

    // Selecting a tab raises this event again with the same index, which changes nothing.
    private void HandleSelectionChanged(EventArgs args) => CurrentTab = ((NBaseList.SelectionChangedEventArgs)args).NewIndex;

    private void HandleExternalTabChange(EventArgs args)
    {
        if (args is Navigation.ChangeTabArgs { TabId: var tab } && tab != currentTab)
            CurrentTab = tab;
    }

    public class TabChangedEventArgs(IEventDispatcher? target, int newTabIndex, int oldTabIndex) : EventArgs(target, true, true)
    {
        public int NewTabIndex { get; set; } = newTabIndex;
        public int OldTabIndex { get; set; } = oldTabIndex;
    }
}
