namespace Gloamcraft.Client;

/// <summary>The guilds' screen of the main menu. Its last page is the search; the others depend on the player's guild.</summary>
public sealed partial class GuildsScreen : ScreenWithNavigation
{
    public const int GuildChatTabIndex = 0;
    public const int GuildRecommendedTabIndex = 0;
    public const int GuildCardDonationTabIndex = 1;

    private static readonly Dimension MadeForWidth = new(1422);

    [Authored(Required = true)] private NComponent wholeContent;
    [Authored(Required = true)] private NGroup contentScaler;
    [Authored(Required = true)] private NComponent headerContentScalerLeft;
    [Authored(Required = true)] private NComponent headerContentScalerRight;
    [Authored(Required = true)] private NGroup tutorialControllerTemplate;
    [Authored(Required = true)] private NComponent chatTabTemplate;
    [Authored(Required = true)] private NComponent cardDonationTabTemplate;
    [Authored(Required = true)] private NComponent recommendedGuildsTabTemplate;
    [Authored(Required = true)] private NComponent grpLockedGuiuldsContent;
    [Authored(Required = true)] private NLocalizedLabel lblLockedGuiulds;
    [Authored(Required = true)] private NComponent deckButton;

    private bool initialized;

    private static GuildsModel Guilds => GuildsModel.Instance;
    private static GuildChatModel Chat => GuildChatModel.Instance;
    private static bool IsLocked => GuildsModel.GuildSettings.GuildsLocked(UserModel.Instance.Level);

    /// <summary>This is the menu's current screen, and that is its current page.</summary>
    public static bool IsShowingTab(int index) =>
        MainMenuController.Instance?.CurrentScreenController is GuildsScreen screen && screen.IsTabSelected(index);

    public override void Show()
    {
        base.Show();
        StartIntroduction();
        RefreshApplicationHeader();
        if (!initialized)
            ScaleToScreen();
        headerGroup.VisibleAndEnabled = uiTabsController.DraggablePanel!.VisibleAndEnabled = !IsLocked;
        grpLockedGuiuldsContent.VisibleAndEnabled = IsLocked;
        if (IsLocked)
        {
            lblLockedGuiulds.SetLocalizationSettings(
                "guilds_locked", GuildsModel.GuildSettings.LevelToUnlockGuilds.ToStringLookup());
            return;
        }
        UpdateTabs();
        RefreshGuildHeaderInfo();
        RefreshCardsRequestButton();
        // Not the row of pages itself, which glides sideways as soon as a button is clicked.
        RecallPages(contentScaler);
        SlideInFromBelow(contentScaler);
    }

    /// <summary>Who has challenged the guild waits here for the answer.</summary>
    public override bool TryClose()
    {
        if (uiTabsController.CurrentTab is GuildCardDonationTab { FlyingCurrencySynchronizer: { IsAnimating: true } flight })
            flight.Stop();
        if (Guilds.AwaitsOpponent)
            return false;
        FadeOut(headerGroup);
        SlideOutDown(contentScaler);
        return true;
    }

    protected override void EngineStart()
    {
        base.EngineStart();
        StartHeader();
        this.OnButton(deckButton, "UI_NAV_BUTTON_GENERIC", GoToDeck);
        SafeSubscribe(Guilds, GuildsModel.ChallengingGuildChanged, OnChallengingGuildChanged);
        SafeSubscribe(Guilds, GuildsModel.GuildMembershipChanged, GuildMembershipChanged);
        Chat.MemberPresenceChanged += RefreshGuildHeaderInfo;
        Chat.LoggedIn += RefreshGuildHeaderInfo;
    }

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        Chat.MemberPresenceChanged -= RefreshGuildHeaderInfo;
        Chat.LoggedIn -= RefreshGuildHeaderInfo;
    }

    /// <summary>By way of the main screen: whoever comes back from there may find the guilds open.</summary>
    private static void GoToDeck()
    {
        MainMenuController.Instance!.ReturnToMainScreen();
        EditDeckController.Show(WizardModel.Instance.ActiveWizardType);
    }

    private void StartIntroduction()
    {
        if (TutorialsModel.Instance.IsTutorialFinished(TutorialType.GuildIntroductionTutorial)
            || GetComponentInChildren<GuildIntroductionTutorial>(true).Alive())
        {
            return;
        }
        var page = MyComponent.InstantiateChild<NGroup>(tutorialControllerTemplate)!;
        page.SetAsFirstSibling();
        var tutorial = page.GetComponent<GuildIntroductionTutorial>()!;
        tutorial.GuildScreenContent = wholeContent;
        tutorial.PageToggled = RefreshApplicationHeader;
        tutorial.StartTutorial();
    }

    /// <summary>The screen's own header takes the place of the menu's. Where it is hidden, the menu's fills the bar.</summary>
    private void RefreshApplicationHeader() => ApplicationHeaderController.Instance?.FollowScreen(
        IsLocked || !wholeContent.Visible ? ApplicationHeaderController.HeaderState.Whole() : HeaderState);

    /// <summary>The pages keep their layout on every screen: a narrower one shows them smaller and longer.</summary>
    private void ScaleToScreen()
    {
        initialized = true;
        var scale = headerGroup.Width / MadeForWidth;
        contentScaler.Transform.LocalScale = Vector3.One * scale;
        headerContentScalerLeft.Transform.LocalScale = headerContentScalerRight.Transform.LocalScale = Vector3.One * scale;
        contentScaler.Height = MyComponent.Height / scale;
        contentScaler.LayoutSettings!.LeftOffset.SetAbsolute((MyComponent.Width - contentScaler.Width * scale) / 2);
        headerContentScalerRight.LayoutSettings!.RightOffset.SetAbsolute(headerContentScalerRight.Width * (scale - 1));
        foreach (var part in (NComponent[])[headerContentScalerLeft, headerContentScalerRight])
            part.LayoutSettings!.TopOffset.SetAbsolute(headerGroup.Height * (1 - scale) / 2);
        uiTabsController.DraggablePanel!.ContentGroup!.Height = contentScaler.Height;
        contentScaler.Parent!.ForceResize();
        headerGroup.ForceResize();
    }

    private void UpdateTabs()
    {
        NComponent[] pages = Guilds.IsInGuild ? [chatTabTemplate, cardDonationTabTemplate] : [recommendedGuildsTabTemplate];
        if (uiTabsController.Tabs.Count == pages.Length + 1)
            return;
        while (uiTabsController.Tabs.Count > 1)
            uiTabsController.RemoveTabAt(0);
        for (var index = 0; index < pages.Length; index++)
            uiTabsController.AddTabAt(index, pages[index], signalSelection: false);
        uiTabsController.InstantNavigateTo(0);
    }

    private void GuildMembershipChanged()
    {
        RefreshGuildHeaderInfo();
        if (!MainMenuController.IsOnGuildScreen || IsLocked)
            return;
        if (!Guilds.IsInGuild && UserPlayerPrefs.CachedGuildName.IsStored)
        {
            // It follows the dialogs that go with the membership.
            PopupScheduler.Instance.ScheduleShowing(static () => AlertPopupUtil.Show(AlertPopupInfo.OkPopup with
            {
                Title = NLocalization.Get("guild_header_kicked_from_guild_title"),
                Message = NLocalization.Get("guild_header_kicked_from_guild_text"),
            }));
        }
        var before = uiTabsController.Tabs.Count;
        UpdateTabs();
        // New pages have just been selected, and what they tell only once would be gone with a second time.
        if (uiTabsController.Tabs.Count == before)
            uiTabsController.CurrentTab?.Selected();
    }

    private void OnChallengingGuildChanged()
    {
        const float Dimmed = 0.3f;
        var isFree = !Chat.IsChallengingGuild;
        ApplicationNavigationController.Instance?.SetTabsActive(isFree);
        uiTabsController.SetTabsActive(isFree);
        clanHeaderInfoGroup.Alpha = guildEventWidget.Alpha = isFree ? 1 : Dimmed;
    }
}
