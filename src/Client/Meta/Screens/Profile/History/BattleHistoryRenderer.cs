namespace Gloamcraft.Client;

/// <summary>The player's last battles: three at first, more on request. Its height follows that of its entries.</summary>
public sealed class BattleHistoryRenderer : NGroup
{
    private const int FirstShown = 3, PageSize = 10;
    private const float LongestScroll = 0.5f;

    [Authored(Required = true)] private NList BattleHistoryList;
    [Authored(Required = true)] private NComponent LoadMoreButton;
    [Authored(Required = true)] private NGroup ContentGroup;
    [Authored(Required = true)] private NGroup LoadMoreGroup;
    [Authored(Required = true)] private NGroup noBattleReplaysGroup;

    /// <summary>Stands in place of the button.</summary>
    [Authored] private Dimension BottomOffset = 10f;

    /// <summary>Seconds for a pixel.</summary>
    [Authored] private float scrollSpeed;

    private bool dirty;
    private bool showsAll;

    private static List<Protocol.BattleHistoryInfo> Known => UserModel.Instance.BattleHistory;

    private int ShownCount => BattleHistoryList.DataProvider?.Count ?? 0;

    private NDraggableContentHolder Holder => field ??= GetComponentInParents<NDraggableContentHolder>(true)!;

    /// <summary>An entry has changed its height.</summary>
    public void SetDirty() => dirty = true;

    /// <summary>Fits the page to the new height, and scrolls the entry as near to the top as the page allows.</summary>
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

    /// <summary>It may not have started yet, and only its entries make room to scroll into.</summary>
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
