namespace Gloamcraft.Client;

/// <summary>Controls the panel in which the pages are arranged side by side.</summary>
public partial class UITabsController
{
    private NDraggableContentHolder? draggableTabsPanel;
    private NavigationStrategy? navigationStrategy;

    /// <summary>True from the start of a drag until the panel has stopped.</summary>
    private bool tabChangeStarted;

    public NDraggableContentHolder? DraggablePanel => draggableTabsPanel.OrNull();

    public void EnableDragging() => SetDragging(true);

    public void DisableDragging() => SetDragging(false);

    private void SetDragging(bool enabled)
    {
        if (DraggablePanel is { } panel)
            panel.DraggingEnabled = enabled;
    }

    private void SetupPanel()
    {
        if (!CreateDraggablePanel)
        {
            slidingNavigationController = SceneObject.AddComponentIfDoesntExist<WindowNavigationController>();
            slidingNavigationController.NavigationList = TabNavigationList;
            slidingNavigationController.NavigationStrategy =
                SceneObject.GetComponentsInChildren<NavigationStrategy>() is [var first, ..] ? first : null;
            return;
        }
        var panel = CreatePanel();
        navigationStrategy = AddStrategy(panel);
        var sliding = panel.SceneObject.AddComponent<SlidingNavigationController>();
        sliding.DraggableContentHolder = panel;
        sliding.NavigationStrategy = navigationStrategy;
        sliding.NavigationList = TabNavigationList;
        slidingNavigationController = sliding;
        SafeSubscribe(panel, NDraggableContentHolder.AnimationStartedEvent, OnMoveStarted);
        SafeSubscribe(panel, NDraggableContentHolder.DraggableContentHolderDragged, OnMoveStarted);
        SafeSubscribe(panel, NDraggableContentHolder.AnimationEndedEvent, OnMoveFinished);
    }

    private NDraggableContentHolder CreatePanel()
    {
        if (!draggableTabsPanel.Alive())
        {
            draggableTabsPanel = GuiUtil.InstantiateNComponent<NDraggableContentHolder>(Content, "DraggableTabsPanel");
            draggableTabsPanel.PanelAddon!.ClippingType = UIDrawCall.Clipping.None;
        }
        var panel = draggableTabsPanel;
        if (LayoutSettingsUtil.AddAppropriateLayoutSettings(panel) is { } settings)
            settings.ShouldLayoutLikeBackground = true;
        Content.ForceResize();
        var depth = (Content.PanelThatDrawsMe?.depth ?? 0) + 2;
        panel.PanelAddon!.depth = depth;
        if (panel.ContentGroup!.PanelAddon is { } inner)
            inner.depth = depth + 1;
        SetupContentSize();
        Content.AddResizeAction(FollowContentSize);
        panel.DraggingEnabled = DraggingEnabled;
        panel.FollowsWheel = false;
        panel.ContentGroup.SetLayout<NHorizontalLayout>().HorizontalGap = GapWidth;
        return panel;
    }

    private AnimatedNavigationStrategy AddStrategy(NDraggableContentHolder panel)
    {
        var strategy = DraggingEnabled
            ? panel.SceneObject.AddComponent<AnimatedNavigationStrategy>()
            : panel.SceneObject.AddComponent<InstantNavigationStrategy>();
        strategy.DraggablePanel = panel;
        return strategy;
    }

    private void SetupContentSize()
    {
        var panel = draggableTabsPanel!;
        var count = Math.Max(tabs.Count, tabTemplatesToInstantiate.Count);
        panel.ContentGroup!.Resize(count * (Content.Width + GapWidth) - GapWidth, Content.Height);
        panel.MovementScale = new Vector3(1f, 0f);
        panel.ContentGroup.ForceResize();
    }

    /// <summary>Keeps the current page in view when the window changes its shape.</summary>
    private void FollowContentSize()
    {
        if (!draggableTabsPanel.Alive())
            return;
        SetupContentSize();
        if (CurrentTabIndex >= 0)
            navigationStrategy.OrNull()?.InstantNavigateTo(CurrentTabIndex);
    }

    private void OnMoveStarted()
    {
        if (tabChangeStarted)
            return;
        tabChangeStarted = true;
        MyComponent.Dispatch(TabsMoveStarted);
    }

    private void OnMoveFinished()
    {
        tabChangeStarted = false;
        MyComponent.Dispatch(TabsMoveEnded);
    }
}
