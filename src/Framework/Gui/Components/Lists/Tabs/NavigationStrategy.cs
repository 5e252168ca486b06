namespace Gloamcraft.Framework;

/// <summary>Moves the contents of a window with tabs.</summary>
public abstract class NavigationStrategy : SceneBehaviourProxy
{
    public abstract void NavigateTo(int tab);

    public virtual Vector3 TabOffset(int tab) => Vector3.Zero;

    /// <summary>Returns the visible tabs. The list is reused by the next call.</summary>
    public abstract List<TabInfo> GetVisibleTabs();

    public virtual void InstantNavigateTo(int tab) => NavigateTo(tab);

    protected override void EngineStart()
    {
        base.EngineStart();
        OnStart();
    }

    protected override void EngineAwake()
    {
        base.EngineAwake();
        OnAwake();
    }

    protected virtual void OnStart()
    {
    }

    protected virtual void OnAwake()
    {
    }

    public sealed class TabInfo(int tabIndex, float visibility)
    {
        public int TabIndex { get; set; } = tabIndex;

        /// <summary>The visible fraction of the tab's width.</summary>
        public float Visibility { get; set; } = visibility;
    }
}

/// <summary>Places the contents side by side in a scrollable viewport, and scrolls to the selected one.</summary>
public class AnimatedNavigationStrategy : NavigationStrategy
{
    private const float MaxAnimationDuration = 0.6f;

    /// <summary>The duration of the animation in seconds per pixel.</summary>
    private const float AnimationFrequency = 0.002f;

    [Authored] private NDraggableContentHolder? draggablePanel;
    private readonly List<TabInfo> visibleTabs = [];
    private readonly SimplePool<TabInfo> tabInfoPool = new(() => new TabInfo(0, 0f));

    public NDraggableContentHolder? DraggablePanel { get => draggablePanel.OrNull(); set => draggablePanel = value; }

    public virtual int GetTabCount => Tabs.Count;

    private NTransform Tabs => draggablePanel!.ContentGroup!.NTransform;

    public virtual float GetTabX(int tab) => Tabs[tab].X;

    public virtual float GetTabWidth(int tab) => Tabs[tab].Width;

    public override Vector3 TabOffset(int tab)
    {
        if (GetTabCount == 0)
            return Vector3.Zero;
        var content = Tabs[Scalar.Clamp(tab, 0, GetTabCount - 1)];
        return new Vector3(content.X, content.Y, content.Z);
    }

    /// <summary>Scrolls to a tab, but not beyond the end of the contents.</summary>
    public override void NavigateTo(int tab)
    {
        var panel = draggablePanel!;
        var target = TabOffset(tab);
        target.x = MathF.Min(target.x, panel.ContentGroup!.Width - panel.Width);
        var distance = (-panel.ContentOffset - target).SetZ(0f);
        if (Scalar.Approximately(distance.x, 0f) && Scalar.Approximately(distance.y, 0f))
            panel.StopMoving();
        else
            AnimateContentSwitch(panel, distance);
    }

    public override void InstantNavigateTo(int tab)
    {
        var panel = draggablePanel!;
        panel.StopMoving();
        panel.MoveContent(-panel.ContentOffset - TabOffset(tab), NDraggableContentHolder.ContentMovementReason.NotUserInput);
    }

    public override List<TabInfo> GetVisibleTabs()
    {
        foreach (var info in visibleTabs)
            tabInfoPool.Release(info);
        visibleTabs.Clear();
        for (var i = 0; i < GetTabCount; i++)
        {
            var width = GetTabWidth(i);
            var visible = VisiblePart(draggablePanel!.ContentOffset.x + GetTabX(i), width);
            if (visible < 0f)
                continue;
            var info = tabInfoPool.Fetch();
            info.TabIndex = i;
            info.Visibility = visible / width;
            visibleTabs.Add(info);
        }

        return visibleTabs;
    }

    /// <summary>Disables the momentum of drags, because the controller decides where the contents stop.</summary>
    protected override void OnStart()
    {
        base.OnStart();
        if (DraggablePanel is { } panel)
            panel.DragEffect = NDraggableContentHolder.DragEffectType.None;
    }

    protected virtual void AnimateContentSwitch(NDraggableContentHolder panel, Vector3 distance) =>
        panel.AnimateContentMovement(
            distance, MathF.Min(distance.Length * AnimationFrequency, MaxAnimationDuration), EasingFunctions.EaseOutQuartic);

    /// <summary>Returns the visible width, or a negative number when nothing is visible.</summary>
    private float VisiblePart(float left, float width)
    {
        var right = left + width;
        var panel = draggablePanel!.Width;
        if (left >= 0f && left <= panel)
            return right > panel ? panel - left : width;
        return right >= 0f && right <= panel ? right : -1f;
    }
}

/// <summary>Switches tabs without an animation.</summary>
public class InstantNavigationStrategy : AnimatedNavigationStrategy
{
    protected override void AnimateContentSwitch(NDraggableContentHolder panel, Vector3 distance) =>
        panel.MoveContent(distance, NDraggableContentHolder.ContentMovementReason.NotUserInput);
}
