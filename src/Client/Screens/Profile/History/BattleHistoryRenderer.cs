namespace Gloamcraft.Client;

/// <summary>
/// The player's last battles. Three are shown at first, and more on request. The height depends on the entries.
/// </summary>
public sealed class BattleHistoryRenderer : NGroup
{
    private const int FirstShown = 3, PageSize = 10;
    private const float LongestScroll = 0.5f;

    [Authored(Required = true)] private NList BattleHistoryList;
    [Authored(Required = true)] private NComponent LoadMoreButton;
    [Authored(Required = true)] private NGroup ContentGroup;
    [Authored(Required = true)] private NGroup LoadMoreGroup;
    [Authored(Required = true)] private NGroup noBattleReplaysGroup;

    /// <summary>The space at the bottom when the button is hidden.</summary>
    [Authored] private Dimension BottomOffset = 10f;

    /// <summary>In seconds per pixel.</summary>
    [Authored] private float scrollSpeed;

    private bool dirty;
    private bool showsAll;

    private static List<Protocol.BattleHistoryInfo> Known => UserModel.Instance.BattleHistory;

    private int ShownCount => BattleHistoryList.DataProvider?.Count ?? 0;

    private NDraggableContentHolder Holder => field ??= GetComponentInParents<NDraggableContentHolder>(true)!;

    /// <summary>Called when the height of an entry has changed.</summary>
    public void SetDirty() => dirty = true;

    /// <summary>Adjusts the page to the new height, and scrolls the entry as close to the top as possible.</summary>
    public void ExpandComplete(NComponent? entry)
    {
        RecalculateHeight();
        AutofitUtil.FitToVerticalLayout(Parent);
        Holder.ContentChanged(constrainMovement: entry == null);
        if (entry == null)
            return;
        var way = WayTo(Y + ContentGroup.Y + entry.Y);
        Holder.AnimateContentMovement(
            new Vector3(0f, -way), MathF.Min(MathF.Abs(way) * scrollSpeed, LongestScroll), EasingFunctions.EaseOutSine,
            callback: () => Holder.ConstrainContentMovement());
    }

    /// <summary>Initialises the history if necessary, because the page can only scroll to it when it has entries.</summary>
    public void JumpIntoView()
    {
        InitHistory();
        Holder.MoveContent(new Vector3(0f, -WayTo(Y)), NDraggableContentHolder.ContentMovementReason.NotUserInput);
        Holder.ContentChanged(constrainMovement: true);
    }

    protected override void OnStart()
    {
        base.OnStart();
        SafeSubscribe(LoadMoreButton, MouseEvents.OnClick, OnLoadMoreButtonClick);
        SafeSubscribe(UserModel.Instance, UserModel.BattleHistoryUpdated, InitHistory);
        InitHistory();
    }

    protected override void EngineLateUpdate()
    {
        base.EngineLateUpdate();
        if (dirty)
            RecalculateHeight();
    }

    private float WayTo(float top) =>
        MathF.Min(top, MathF.Max(0f, Holder.ContentGroup!.Height - Holder.Height)) + Holder.ContentGroup.Y;

    private void InitHistory()
    {
        // The profile of another player has no history.
        if (!IncludeInLayout)
            return;
        var count = showsAll ? Known.Count : Math.Min(FirstShown, Known.Count);
        Show(count, offersMore: UserModel.Instance.HasMoreBattlesHistory || count < Known.Count);
    }

    private void OnLoadMoreButtonClick()
    {
        showsAll = true;
        if (ShownCount >= Known.Count)
            UserModel.Instance.FetchMoreBattles();
        else
            Show(Known.Count, offersMore: Known.Count >= PageSize);
    }

    private void Show(int count, bool offersMore)
    {
        BattleHistoryList.DataProvider = Known.GetRange(0, count);
        LoadMoreGroup.VisibleEnabledAndIncludeInLayout = offersMore;
        noBattleReplaysGroup.VisibleEnabledAndIncludeInLayout = count == 0;
        ExpandComplete(null);
    }

    private void RecalculateHeight()
    {
        dirty = false;
        AutofitUtil.FitToVerticalLayout(BattleHistoryList);
        BattleHistoryList.ForceResize();
        ContentGroup.Height = BattleHistoryList.Height + (noBattleReplaysGroup.Visible ? noBattleReplaysGroup.Height : 0f);
        Height = ContentGroup.LayoutSettings!.TopOffset.Value + ContentGroup.Height
            + (LoadMoreGroup.Visible ? LoadMoreGroup.Height : BottomOffset.ActualValue);
        ForceResize();
    }
}
