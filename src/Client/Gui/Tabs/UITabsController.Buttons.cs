namespace Gloamcraft.Client;

/// <summary>Controls the row of buttons, the arrow, the title and the sounds.</summary>
public partial class UITabsController
{
    private const float ButtonDelay = 0.1f;

    [Authored] private bool postInOutAudioEvents;

    /// <summary>The name of the window as used in the names of its sounds.</summary>
    [Authored] private string tabControllerName = "";

    /// <summary>Hides the buttons, so that <see cref="FadeInNavigateTabButtons"/> can show them with an animation.</summary>
    public void PrepareTabNavigationFadeIn()
    {
        if (currentTabArrowPivot.Alive())
        {
            currentTabArrowPivot.Alpha = 0f;
            currentTabArrowPivot.Visible = false;
        }
        foreach (var button in TabNavigationList!.Renderers)
            button.Alpha = 0f;
    }

    /// <summary>Fades in one button after the other, and then the arrow.</summary>
    public void FadeInNavigateTabButtons(float delay)
    {
        var buttons = TabNavigationList!.Renderers;
        for (var i = 0; i < buttons.Count; i++)
        {
            NComponentTransitions.SlideInFromBelow(
                buttons[i], 20f, 0.2f, i * ButtonDelay + delay, EasingFunctions.EaseOutQuadratic);
        }

        if (currentTabArrowPivot is not { } arrow || !arrow.Alive())
            return;
        arrow.InvokeAfterSeconds(buttons.Count * ButtonDelay + delay, () =>
        {
            arrow.Alpha = 0f;
            arrow.Visible = true;
            FadeAnimator.FadeIn(arrow, 0.4f);
        });
    }

    /// <summary>Plays the sound for closing the window on the given page, or on the current one.</summary>
    public void OnTabSwitchOut(int? tab = null) => PostSound(tab ?? CurrentTabIndex, AudioEventsCache.GetUiTabSwitchOutName);

    private void SetupTabNavigation()
    {
        if (TabNavigationList is not { } list)
            return;
        // A new list object is needed, because the list only checks its items again when the object changes.
        list.DataProvider = new List<UITab>(tabs);
        var gap = (list.Layout as NHorizontalLayout)?.HorizontalGap ?? 0f;
        list.Width = tabs.Count * (gap + (list.RendererTemplate?.Width ?? 0f)) - gap;
        list.Parent?.ForceResize();
    }

    private void SetupCurrentTab(bool signalSelection)
    {
        ShowTitle();
        MoveArrow();
        MyComponent.Dispatch(TabChanged);
        if (signalSelection)
            CurrentTab?.Selected();
    }

    private void ShowTitle()
    {
        if (titleLabel.Alive())
            titleLabel.LocalizationMethod = () => CurrentTab?.Title ?? "";
        else if (showTitleInHeader && ApplicationHeaderController.Instance?.UserNameLabel?.Label is { } label)
            label.Text = CurrentTab?.Title;
    }

    private void MoveArrow()
    {
        if (!currentTabArrowPivot.Alive() || TabNavigationList is not { } list
            || list.GetRendererForIndex(CurrentTabIndex) is not { } button)
        {
            return;
        }

        if (tabPivotFadeDuration > 0f)
            currentTabArrowPivot.Alpha = 0f;
        currentTabArrowPivot.X = list.X + button.X + button.Width * 0.5f;
        if (tabPivotFadeDuration > 0f)
            FadeAnimator.FadeIn(currentTabArrowPivot, tabPivotFadeDuration);
    }

    private void OnTabChanged(EventArgs args)
    {
        if (args is not WindowNavigationController.TabChangedEventArgs change)
            return;
        PostSound(change.OldTabIndex, AudioEventsCache.GetUiTabSwitchOutName);
        SetupCurrentTab(signalSelection: true);
        PostSound(change.NewTabIndex, AudioEventsCache.GetUiTabSwitchInName);
    }

    private void OnTabButtonPressed(EventArgs args) => PostSound(IndexOf(args), AudioEventsCache.GetUiTabSwitchPressName);

    private void OnTabButtonClicked(EventArgs args)
    {
        var index = IndexOf(args);
        PostSound(index, AudioEventsCache.GetUiTabSwitchReleaseName);
        var request = new EventArgs(MyComponent, true, true);
        MyComponent.Dispatch(TabChangeRequested, request);
        if (!request.Consumed)
            CurrentTabIndex = index;
    }

    private static int IndexOf(EventArgs args) => ((NBaseList.ItemRendererEventArgs)args).Index;

    private void PostSound(int tab, Func<string, string, string> name)
    {
        if (postInOutAudioEvents && tab >= 0 && tab < tabs.Count && tabs[tab].TabName is { } tabName)
            AudioSystem.PostEvent(name(tabControllerName, tabName));
    }
}
