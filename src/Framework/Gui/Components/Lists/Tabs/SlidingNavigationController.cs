/*
 * Turns a drag of the tab contents into a tab selection. EngineStart subscribes to the panel's
 * events; a press stamps the time, a drag reports the visible tabs to listeners, and the end of
 * the drag picks the tab to settle on. A new tab goes through the inherited CurrentTab, which also
 * selects the button and plays the sound, while NavigateTo(CurrentTab) only scrolls back. The
 * panel here has to be the one that the strategy scrolls, because the visible tabs come from the
 * strategy.
 */
namespace Gloamcraft.Framework;

/// <summary>
/// Lets the user drag the contents. After the release, it selects the tab of which enough is visible, or the next one after a
/// quick swipe.
/// </summary>
public class SlidingNavigationController : WindowNavigationController
{
    /// <summary>
    /// A drag that ends sooner than this after the press counts as a flick, however short its
    /// distance.
    /// </summary>
    private const float MinTimeToSnap = 0.4f;

    /// <summary>
    /// Raised while the user drags the contents. It is a separate event, although it has the same name as the event of the base
    /// class.
    /// </summary>
    public static readonly EventType UserMovedContent = EventManager.CreateEventType("Tab changed");

    [Authored] private NDraggableContentHolder? draggablePanel;
    [Authored] private float minimumVisibilityToSnapTab = 0.4f;
    [Authored] private float minimumMillimetersToSnapTab = 25f;
    private float slidingStartedTime;

    public NDraggableContentHolder? DraggableContentHolder { get => draggablePanel.OrNull(); set => draggablePanel = value; }

    public float MinVisibilityToSnapTab
    {
        get => minimumVisibilityToSnapTab;
        set => Change(ref minimumVisibilityToSnapTab, value);
    }

    public float MinimumMillimetersToSnapTab
    {
        get => minimumMillimetersToSnapTab;
        set => Change(ref minimumMillimetersToSnapTab, value);
    }

    protected override void EngineStart()
    {
        base.EngineStart();
        if (DraggableContentHolder is not { } panel)
            return;
        SafeSubscribe(panel, NDraggableContentHolder.OnDragFinished, OnContentDragFinished);
        SafeSubscribe(panel, NDraggableContentHolder.DraggableContentHolderScrolled, OnUserScroll);
        SafeSubscribe(panel, NDraggableContentHolder.DraggableContentHolderPressed, OnPress);
        SafeSubscribe(panel, MouseEvents.OnDrag, OnUserMovedContent);
    }

    private static void Change(ref float field, float value)
    {
        if (!Scalar.Approximately(field, value))
            field = value;
    }

    private void OnUserMovedContent(EventArgs args)
    {
        args.Consume();
        if (NavigationStrategy is { } strategy)
            Dispatch(UserMovedContent, new MovedContentArgs(this, strategy.GetVisibleTabs()));
    }

    private void OnPress(EventArgs args)
    {
        // Only a press restarts the clock that the end of the drag reads; a release just scrolls
        // back to the current tab.
        if (args is PressArgs { IsDown: true })
            slidingStartedTime = Clock.GameTime;
        NavigateTo(CurrentTab);
    }

    private void OnUserScroll() => NavigateTo(CurrentTab);

    private void OnContentDragFinished(EventArgs args)
    {
        if (args is not NDraggableContentHolder.DraggableContentMovedArgs { Offset: var offset }
            || NavigationStrategy is not { } strategy)
        {
            return;
        }
        // Positive when the contents were moved towards earlier tabs.
        var movement = Vector3.Dot(offset, draggablePanel!.MovementScale);
        if (Scalar.Approximately(movement, 0f))
        {
            NavigateTo(CurrentTab);
            return;
        }

        // A long distance or a short time is enough. The result matters only if the candidate is
        // still the current tab.
        var isFlick = Dimension.ScaledPixelsToMillimeters(MathF.Abs(movement)) > minimumMillimetersToSnapTab
            || Clock.GameTime - slidingStartedTime < MinTimeToSnap;
        var last = (NavigationList?.DataProvider?.Count ?? 0) - 1;
        var candidate = FindCandidate(strategy.GetVisibleTabs(), movement, last);
        if (candidate != CurrentTab)
            CurrentTab = candidate;
        else if (isFlick)
            CurrentTab = movement >= 0f ? Math.Max(CurrentTab - 1, 0) : Math.Min(CurrentTab + 1, last);
        else
            NavigateTo(CurrentTab);
    }

    /// <summary>
    /// The fallback is the end of the row that the user moved towards. With tab 1 current, 0.7 of
    /// it and 0.3 of tab 2 visible and a threshold of 0.4, a negative movement still yields tab 1,
    /// so only a flick goes on to tab 2.
    /// </summary>
    private int FindCandidate(List<NavigationStrategy.TabInfo> tabs, float movement, int last)
    {
        Predicate<NavigationStrategy.TabInfo> isShownWellEnough = tab => tab.Visibility >= minimumVisibilityToSnapTab;
        return movement >= 0f
            ? tabs.Find(isShownWellEnough)?.TabIndex ?? 0
            : tabs.FindLast(isShownWellEnough)?.TabIndex ?? last;
    }

    public class MovedContentArgs(IEventDispatcher? target, List<NavigationStrategy.TabInfo> tabInfos)
        : EventArgs(target, false, false)
    {
        /// <summary>
        /// The strategy refills this list at its next GetVisibleTabs call, so a handler that keeps
        /// the data has to copy the values.
        /// </summary>
        public List<NavigationStrategy.TabInfo> TabInfos { get; set; } = tabInfos;
    }
}
