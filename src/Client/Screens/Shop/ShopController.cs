namespace Gloamcraft.Client;

/// <summary>The shop screen of the main menu.</summary>
public class ShopController : MenuScreenController
{
    public enum Tabs
    {
        CardsChestsAndGems,
        Vip,
    }

    private const float LeavingDistance = 50f;

    /// <summary>On wider screens, the pages keep this scale, so that the VIP offers are visible without scrolling.</summary>
    private const float LargestScale = 1.15f;

    /// <summary>The distance from the top of a page to its heading, which is directly below the tabs.</summary>
    private static readonly Dimension HeadingOffset = new(62);
    private static readonly Dimension MadeForWidth = new(1422);

    /// <summary>
    /// The width of the page's left part that is covered by the navigation bar, whatever the scale of the page is.
    /// </summary>
    private static readonly Dimension Bar = new(132);

    [Authored(Required = true)] private NComponent headerGroup;
    [Authored(Required = true)] private NGroup contentGroup;
    [Authored(Required = true)] private UITabsController tabController;
    [Authored(Required = true)] private ShopBuyCardsChestsAndGemsTab cardsChestsAndGemsTab;

    /// <summary>The distance from the top of the screen to the pages at their full size.</summary>
    private Dimension pagesOffset;
    private bool initialized;

    /// <summary>The tab that the shop shows the next time it opens. It is reset afterwards.</summary>
    public static Tabs? TabToShow { get; set; }

    private NGroup MainContentGroup => tabController.DraggablePanel!.ContentGroup!;

    public override void Show()
    {
        base.Show();
        SwitchTo(TabToShow ?? Tabs.CardsChestsAndGems);
        TabToShow = null;
        if (!initialized)
        {
            initialized = true;
            pagesOffset = contentGroup.Parent!.LayoutSettings!.TopOffset.AbsoluteSizeValue;
            ScaleToScreen();
            MyComponent.AddResizeAction(ScaleToScreen);
        }

        FadeIn(headerGroup);
        RestorePages(MainContentGroup);
        SlideInFromBelow(MainContentGroup);
        SlideInFromBelow(cardsChestsAndGemsTab.NextRefreshTimeGroup, mainDelay);
        ShopModel.Instance.NumOfNotification = 0;
    }

    public override bool TryClose()
    {
        NComponentTransitions.SlideOutDown(MainContentGroup, LeavingDistance, mainDuration, 0f, EaseOut);
        FadeOut(headerGroup);
        return true;
    }

    public void NavigateToGems() => ShowWares(cardsChestsAndGemsTab.NavigateToGems);

    public void NavigateToGold() => ShowWares(cardsChestsAndGemsTab.NavigateToGold);

    public void NavigateToVIP() => SwitchTo(Tabs.Vip);

    protected override void PostAudioEventOnExit() => tabController.OnTabSwitchOut();

    private void SwitchTo(Tabs tab) => tabController.InstantNavigateTo((int)tab);

    private void ShowWares(Action scroll)
    {
        SwitchTo(Tabs.CardsChestsAndGems);
        MainThreadInvoker.InvokeOnNextUpdate(() =>
        {
            if (this.Alive())
                scroll();
        });
    }

    /// <summary>
    /// The pages have the same layout on every screen and are scaled down on narrower ones. The tabs above are not scaled.
    /// </summary>
    private void ScaleToScreen()
    {
        var scale = MathF.Min(MyComponent.Width / MadeForWidth, LargestScale);
        var place = contentGroup.Parent!.LayoutSettings!;
        place.TopOffset.SetAbsolute(pagesOffset + HeadingOffset * (1 - scale));
        place.LeftOffset.SetAbsolute((MyComponent.Width + Bar - (MadeForWidth + Bar) * scale) / 2);
        MyComponent.ForceResize();
        contentGroup.Transform.LocalScale = Vector3.One * scale;
        var size = (NRelativeSettings)contentGroup.LayoutSettings!;
        size.Width.SetAbsolute(MyComponent.Width / scale);
        size.Height.SetAbsolute(contentGroup.Parent!.Height / scale);
        contentGroup.Parent!.ForceResize();
        MainContentGroup.Height = contentGroup.Height;
        MainContentGroup.Parent!.ForceResize();
    }
}
