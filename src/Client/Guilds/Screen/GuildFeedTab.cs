namespace Gloamcraft.Client;

/// <summary>
/// A page with a list that grows at the bottom. It opens at the end and scrolls to new rows unless the player has scrolled
/// up. It also shows buttons for unread rows above and below the visible area.
/// </summary>
public abstract class GuildFeedTab : GuildBaseTab
{
    [Authored(Required = true)] protected NScrollableList messageList;
    [Authored(Required = true)] private UnreadIndicator newMessagesAboveIndicatorGroup;
    [Authored(Required = true)] private UnreadIndicator newMessagesBelowIndicatorGroup;
    [Authored] private float scrollAnimationDuration = 0.5f;

    /// <summary>True if the next row is the player's own message. The list then always scrolls to it.</summary>
    protected bool myMessageWasSent;

    private float arrivalAtBottom;

    protected static GuildsModel Guilds => GuildsModel.Instance;
    protected static GuildChatModel Chat => GuildChatModel.Instance;

    protected abstract long LastReadTime { get; }

    /// <summary>The index of the divider, or -1 if there is none.</summary>
    protected abstract int DividerIndex { get; }

    /// <summary>Rows before this one count as above the visible area.</summary>
    protected abstract int FirstRowInView { get; }

    protected abstract int LastRowInView { get; }

    private int RowCount => messageList.DataProvider?.Count ?? 0;

    public override void Initialize()
    {
        base.Initialize();
        HideIndicators();
        this.OnButton(newMessagesAboveIndicatorGroup, "UI_GUILD_CHAT_SCROLL", ScrollToDivider);
        this.OnButton(newMessagesBelowIndicatorGroup, "UI_GUILD_CHAT_SCROLL", ScrollToBottom);
        SafeSubscribe(messageList.MainPanel, NDraggableContentHolder.AnimationEndedEvent, RefreshNewMessageBelowIndicator);
        SafeSubscribe(messageList.MainPanel, NDraggableContentHolder.OnDraggableContentMoved, OnListMoved);
        Chat.LoggedIn += OnLoggedIn;
    }

    /// <summary>Inserts a divider before the unread rows. If all rows are read or all are unread, none is inserted.</summary>
    /// <param name="rows">Sorted by time.</param>
    /// <param name="divider">Creates the divider from the number of rows after it.</param>
    internal static void InsertDivider<T>(List<T> rows, Predicate<T> isRead, Func<int, T> divider)
    {
        var firstUnread = rows.FindLastIndex(isRead) + 1;
        if (firstUnread > 0 && firstUnread < rows.Count)
            rows.Insert(firstUnread, divider(rows.Count - firstUnread));
    }

    protected abstract long TimeOfRow(int index);

    /// <summary>Called when the chat has a new history.</summary>
    protected abstract void OnLoggedIn();

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        Chat.LoggedIn -= OnLoggedIn;
    }

    protected void HideIndicators()
    {
        newMessagesAboveIndicatorGroup.HideAtOnce();
        newMessagesBelowIndicatorGroup.HideAtOnce();
    }

    /// <summary>Shows the rows and scrolls to the last one without an animation.</summary>
    protected void Open(System.Collections.IList rows)
    {
        // The time is read first, because rows are marked as read as soon as they are shown.
        var lastRead = LastReadTime;
        messageList.DataProvider = rows;
        messageList.ScrollToBottom(animate: false);
        newMessagesBelowIndicatorGroup.Hide();
        if (CountUnread(0, FirstRowInView, lastRead) is > 0 and var unread)
            newMessagesAboveIndicatorGroup.Show(unread);
        else
            newMessagesAboveIndicatorGroup.Hide();
    }

    /// <param name="slack">
    /// The number of rows at the end that may be outside the visible area while the player still counts as being at the end.
    /// </param>
    protected void Follow(System.Collections.IList rows, int slack)
    {
        // Several rows may arrive while the list is still scrolling to the first of them.
        var isOnItsWay = Clock.GameTime < arrivalAtBottom;
        messageList.DataProvider = rows;
        if (!myMessageWasSent && !isOnItsWay && messageList.LastVisibleRendererIndex < rows.Count - 1 - slack)
        {
            RefreshNewMessageBelowIndicator();
            return;
        }
        myMessageWasSent = false;
        ScrollToBottom();
    }

    private void ScrollToBottom()
    {
        arrivalAtBottom = Clock.GameTime + scrollAnimationDuration;
        messageList.ScrollToBottom(animate: true, scrollAnimationDuration);
        newMessagesBelowIndicatorGroup.Hide();
    }

    /// <summary>The mouse wheel and the scroll bar move the list without an animation.</summary>
    private void OnListMoved()
    {
        if (Clock.GameTime >= arrivalAtBottom)
            RefreshNewMessageBelowIndicator();
    }

    private void ScrollToDivider()
    {
        messageList.FocusOnIndex(Math.Max(DividerIndex, 0), duration: scrollAnimationDuration);
        newMessagesAboveIndicatorGroup.Hide();
    }

    private void RefreshNewMessageBelowIndicator()
    {
        if (LastRowInView == RowCount - 1)
        {
            newMessagesBelowIndicatorGroup.Hide();
        }
        else
        {
            newMessagesBelowIndicatorGroup.Show(
                CountUnread(messageList.LastFullyVisibleRendererIndex + 1, RowCount, LastReadTime));
        }
    }

    private int CountUnread(int first, int end, long lastRead)
    {
        var unread = 0;
        for (var index = first; index < end; index++)
            unread += TimeOfRow(index) > lastRead ? 1 : 0;
        return unread;
    }
}
