namespace Gloamcraft.Client;

/// <summary>One page of a tab window.</summary>
public class UITab : NGroup
{
    [Authored] private string titleLocalizationKey = "";
    [Authored] private string iconSpriteName = "";
    [Authored] private string? tabName;
    [Authored] private NotificationType notificationType;
    private UITabsController? tabsController;

    public string TitleLocalizationKey { get => titleLocalizationKey; set => titleLocalizationKey = value; }

    /// <summary>Shown on the tab's button.</summary>
    public string IconSpriteName { get => iconSpriteName; set => iconSpriteName = value; }

    /// <summary>Used in the names of the tab's sounds.</summary>
    public virtual string? TabName { get => tabName; set => tabName = value; }
    public NotificationType NotificationType { get => notificationType; set => notificationType = value; }
    public string Title => NLocalization.Get(titleLocalizationKey);

    public UITabsController? TabController =>
        tabsController.Alive()
            ? tabsController
            : tabsController = SceneObject.FindComponentInParents<UITabsController>(includeSelf: false);

    public bool IsSelected => ReferenceEquals(TabController?.CurrentTab, this);

    /// <summary>If a page throws an exception, it is logged and the other pages are still initialised.</summary>
    public virtual void Initialize()
    {
        try
        {
            tabsController = SceneObject.FindComponentInParents<UITabsController>(includeSelf: false);
            OnInitialize();
        }
        catch (Exception e)
        {
            NLog.FatalError($"The tab {Name} could not be initialized", e);
        }
    }

    protected virtual void OnInitialize()
    {
    }

    /// <summary>Called when the page becomes visible.</summary>
    public virtual void Selected()
    {
    }

    public virtual void Refresh()
    {
    }
}

/// <summary>The kinds of items that a badge can count.</summary>
public enum NotificationType
{
    None = 0,
    EditDeckAllSpells = 1,
    EditDeckActiveWizard = 2,
    EditDeckMainScreen = 3,
    NavigationMainScreen = 4,
    CommunityNotifications = 5,
    GuildNotifications = 6,
    ShopNotifications = 7,
    QuestNotification = 8,
    GuildChatNotifications = 9,
    GuildCardDonationNotifications = 10,
    JoinGuildRequestNotifications = 11,
    GuildRecommendedNotifications = 12,
    GuildCardDonationButtonNotifications = 13,
}
