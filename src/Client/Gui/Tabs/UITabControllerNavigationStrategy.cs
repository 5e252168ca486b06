namespace Gloamcraft.Client;

/// <summary>Shows the pages at the same position and fades between them.</summary>
public class UITabControllerNavigationStrategy : NavigationStrategy
{
    private UITabsController? controller;

    public override void NavigateTo(int tab)
    {
        var tabs = controller!.Tabs;
        for (var i = 0; i < tabs.Count; i++)
        {
            var page = tabs[i];
            if (!page.Alive())
                continue;
            if (i == tab)
            {
                page.VisibleAndEnabled = true;
                FadeAnimator.FadeIn(page, 0.4f);
                continue;
            }
            page.Enabled = false;
            FadeAnimator.FadeOut(page, 0.2f, callback: () => page.VisibleAndEnabled = false);
        }
    }

    public override void InstantNavigateTo(int tab)
    {
        base.InstantNavigateTo(tab);
        var tabs = controller!.Tabs;
        for (var i = 0; i < tabs.Count; i++)
        {
            if (!tabs[i].Alive())
                continue;
            FadeAnimator.StopFading(tabs[i]);
            tabs[i].VisibleAndEnabled = i == tab;
            tabs[i].Alpha = i == tab ? 1f : 0f;
        }
    }

    public override List<TabInfo> GetVisibleTabs() => null!;

    protected override void OnAwake()
    {
        base.OnAwake();
        controller = GetComponent<UITabsController>();
    }
}
