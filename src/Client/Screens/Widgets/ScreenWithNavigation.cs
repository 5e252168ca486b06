namespace Gloamcraft.Client;

/// <summary>A screen of the main menu with a row of tabs.</summary>
public class ScreenWithNavigation : MenuScreenController
{
    [Authored(Required = true)] protected UITabsController uiTabsController;
    [Authored(Required = true)] protected NComponent headerGroup;
    [Authored] protected NLocalizedLabel? title;

    private NGroup? Pages => uiTabsController.DraggablePanel?.ContentGroup;

    public bool IsTabSelected(int index) => uiTabsController.CurrentTabIndex == index;

    public override void Show()
    {
        base.Show();
        FadeIn(headerGroup);
        uiTabsController.InstantNavigateTo(0);
        Pages?.VisibleAndEnabled = true;
        Pages?.Alpha = 1;
        RestorePages(Pages);
    }

    public override bool TryClose()
    {
        base.TryClose();
        FadeOut(headerGroup);
        NComponentTransitions.SlideOutDown(Pages, offset, mainDuration, 0, EaseOut);
        HideAfter(mainDuration);
        return true;
    }

    protected override void EngineStart()
    {
        base.EngineStart();
        var tabs = uiTabsController.TabNavigationList!;
        SafeSubscribe(tabs, NBaseList.ItemRendererPressed, () => AudioSystem.PostEvent("UI_NAV_BUTTON_LEADERBOARDS_TAB_PRESS"));
        SafeSubscribe(tabs, NBaseList.ItemRendererClicked, () => AudioSystem.PostEvent("UI_NAV_BUTTON_LEADERBOARDS_TAB_RELEASE"));
    }

    protected override void PostAudioEventOnExit() => uiTabsController.OnTabSwitchOut();
}
