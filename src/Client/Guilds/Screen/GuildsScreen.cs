using System.Linq;

namespace Gloamcraft.Client;

/// <summary>
/// The guild screen of the main menu. Its last page is the search. The other pages depend on whether the player is in a
/// guild.
/// </summary>
public sealed partial class GuildsScreen : ScreenWithNavigation
{
    public const int GuildChatTabIndex = 0;
    public const int GuildRecommendedTabIndex = 0;
    public const int GuildCardDonationTabIndex = 1;

    /// <summary>With a larger scale, the buttons and badges would be too high for the header.</summary>
    private const float LargestHeaderScale = 1.15f;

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

    /// <summary>True if this is the current screen of the menu and the page is selected.</summary>
    public static bool IsShowingTab(int index) =>
        MainMenuController.Instance?.CurrentScreenController is GuildsScreen screen && screen.IsTabSelected(index);

    public override void Show()
    {
        base.Show();
        StartIntroduction();
        RefreshApplicationHeader();
        if (!initialized)
        {
            initialized = true;
            ScaleToScreen();
            MyComponent.AddResizeAction(ScaleToScreen);
        }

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
        // The scaler is animated and not the row of pages, because that one moves sideways as soon as a button is clicked.
        RestorePages(contentScaler);
        SlideInFromBelow(contentScaler);
    }

    /// <summary>The screen cannot be closed while the player's challenge to the guild is open.</summary>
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

    /// <summary>Goes through the main screen, because returning to the guild screen directly could find it still open.</summary>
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

    /// <summary>
    /// The header of this screen replaces that of the menu. While it is hidden, the header of the menu is shown completely.
    /// </summary>
    private void RefreshApplicationHeader() => ApplicationHeaderController.Instance?.FollowScreen(
        IsLocked || !wholeContent.Visible ? ApplicationHeaderController.HeaderState.Whole() : HeaderState);

    /// <summary>
    /// The pages have the same layout on every screen. On a narrower screen they are scaled down and become higher.
    /// </summary>
    private void ScaleToScreen()
    {
        var scale = headerGroup.Width / MadeForWidth;
        var headerScale = MathF.Min(scale, LargestHeaderScale);
        contentScaler.Transform.LocalScale = Vector3.One * scale;
        headerContentScalerLeft.Transform.LocalScale = headerContentScalerRight.Transform.LocalScale = Vector3.One * headerScale;
        contentScaler.Height = MyComponent.Height / scale;
        contentScaler.LayoutSettings!.LeftOffset.SetAbsolute((MyComponent.Width - contentScaler.Width * scale) / 2);
        headerContentScalerRight.LayoutSettings!.RightOffset.SetAbsolute(headerContentScalerRight.Width * (headerScale - 1));
        foreach (var part in (NComponent[])[headerContentScalerLeft, headerContentScalerRight])
            part.LayoutSettings!.TopOffset.SetAbsolute(headerGroup.Height * (1 - headerScale) / 2);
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
            // This message is scheduled, so that it appears after the popups for members have been closed.
            PopupScheduler.Instance.ScheduleShowing(static () => AlertPopupUtil.Show(AlertPopupInfo.OkPopup with
            {
                Title = NLocalization.Get("guild_header_kicked_from_guild_title"),
                Message = NLocalization.Get("guild_header_kicked_from_guild_text"),
            }));
        }
        var before = uiTabsController.Tabs.Count;
        UpdateTabs();
        // If the tabs were replaced, the new one has already been selected. Selecting it again would remove messages that are
        // shown only once.
        if (uiTabsController.Tabs.Count == before)
            uiTabsController.CurrentTab?.Selected();
    }

    private void OnChallengingGuildChanged()
    {
        const float Dimmed = 0.3f;
        if (ApplicationNavigationController.Instance is not { } navigation)
            return;
        var isFree = !Chat.IsChallengingGuild;
        navigation.SetTabsActive(isFree);
        uiTabsController.SetTabsActive(isFree);
        clanHeaderInfoGroup.Alpha = guildEventWidget.Alpha = isFree ? 1 : Dimmed;
        foreach (var tab in navigation.MenuItemList.Renderers.Concat(uiTabsController.TabNavigationList!.Renderers))
            tab.Alpha = tab.Enabled ? 1 : Dimmed;
    }
}
