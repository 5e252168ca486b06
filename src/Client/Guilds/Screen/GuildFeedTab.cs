namespace Gloamcraft.Client;

/// <summary>
/// A page whose list grows at the bottom. It opens there, follows what is new unless the player has scrolled away, and points to
/// what is unread above and below.
/// </summary>
public abstract class GuildFeedTab : GuildBaseTab
{
    [Authored(Required = true)] protected NScrollableList messageList;
    [Authored(Required = true)] private UnreadIndicator newMessagesAboveIndicatorGroup;
    [Authored(Required = true)] private UnreadIndicator newMessagesBelowIndicatorGroup;
    [Authored] private float scrollAnimationDuration = 0.5f;

    /// <summary>The next row is the player's own, to which the list scrolls from wherever it is.</summary>
    protected bool myMessageWasSent;

    private float arrivalAtBottom;

    protected static GuildsModel Guilds => GuildsModel.Instance;
    protected static GuildChatModel Chat => GuildChatModel.Instance;

    protected abstract long LastReadTime { get; }

    /// <summary>-1 without a divider.</summary>
    protected abstract int DividerIndex { get; }

    /// <summary>The rows before it count as above the view.</summary>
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
        Chat.LoggedIn += OnLoggedIn;
    }

    /// <summary>Puts a divider before the rows that are later than the given time, unless those are all or none.</summary>
    /// <param name="rows">Sorted by time.</param>
    /// <param name="divider">Made of the number of rows after it.</param>
    internal static void InsertDivider<T>(List<T> rows, Predicate<T> isRead, Func<int, T> divider)
    {
        var firstUnread = rows.FindLastIndex(isRead) + 1;
        if (firstUnread > 0 && firstUnread < rows.Count)
            rows.Insert(firstUnread, divider(rows.Count - firstUnread));
    }

    protected abstract long TimeOfRow(int index);

    /// <summary>The chat has a new history.</summary>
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

    /// <summary>Jumps to the last of the rows.</summary>
    protected void Open(System.Collections.IList rows)
    {
        // Rows count as read as soon as they are shown.
        var lastRead = LastReadTime;
        messageList.DataProvider = rows;
        messageList.ScrollToBottom(animate: false);
        newMessagesBelowIndicatorGroup.Hide();
        if (CountUnread(0, FirstRowInView, lastRead) is > 0 and var unread)
            newMessagesAboveIndicatorGroup.Show(unread);
        else
            newMessagesAboveIndicatorGroup.Hide();
    }

    /// <param name="slack">So many rows at the end may be out of view for a player who counts as reading along.</param>
    protected void Follow(System.Collections.IList rows, int slack)
    {
        // Many rows may come at once, long before the list has reached the first of them.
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
