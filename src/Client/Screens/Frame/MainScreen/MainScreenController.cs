namespace Gloamcraft.Client;

/// <summary>The main screen of the menu with the battle button, the deck and the chests.</summary>
public sealed partial class MainScreenController : MenuScreenController
{
    // These events are raised on the screen's group before the action, so that a tutorial can consume them.
    public static readonly EventType BattleStarting = EventManager.CreateEventType();
    public static readonly EventType ChoosingWizard = EventManager.CreateEventType();
    public static readonly EventType EditDeckOpen = EventManager.CreateEventType();
    public static readonly EventType LevelInfoOpen = EventManager.CreateEventType();

    private const string SoundName = "MainScreen";

    [Authored(Required = true)] public MainScreenFightButton FightButton;
    [Authored(Required = true)] public NComponent EditDeckButton;
    [Authored(Required = true)] public ChestPanelController ChestController;
    [Authored(Required = true)] public VictoryChestController VictoryChestController;
    [Authored(Required = true)] public LiveEventButton LiveEventButton;
    [Authored(Required = true)] private NotificationGroupZl editDeckNotificationGroupZl;
    [Authored(Required = true)] private NGroup tutorialGroup;
    [Authored(Required = true)] private NList tutorialProgressList;
    [Authored] private Dimension editDeckWidthOnTablet = new(270);
    [Authored(Required = true)] private NComponent mushrooms;
    [Authored] private NLayoutSize secondCardOnTablet = new Dimension(140);
    [Authored] private float slideAwayDuration = 0.25f;
    [Authored] private float slideAwayDelay = 0.35f;
    [Authored] private Dimension slideAwayOffset = new(50);

    /// <summary>3D objects do not fade with their group, so their renderers are disabled while the screen is hidden.</summary>
    private readonly List<Renderer> hiddenSolids = [];

    /// <summary>The event that ends the guild's looping sound, if it is playing.</summary>
    private string? pendingGuildSound;

    public static MainScreenController? Instance { get => field.OrNull(); private set; }

    public MainScreenUserInfo UserInfo => MainScreenUserInfo.Instance!;

    private static MainScreenActionMutex ActionFlag => MainScreenActionMutex.Instance!;
    private static string ActiveWizardName => WizardModel.Instance.ActiveWizardType.ToString();

    public override void Show()
    {
        MyComponent.StopAllAnimations(skipCallback: false);
        base.Show();
        UserInfo.Refresh();
        hiddenSolids.ForEach(solid => solid.OrNull()?.EngineEnabled = true);
        hiddenSolids.Clear();
        FadeIn(ChestController.GetComponent<NComponent>()!.Parent!);
        if (IsTutorialFinished)
            FadeIn(EditDeckButton);
        MakeFightButtonAvailable();
        SlideInFromBelow(FightButton, mainDelay);
    }

    public override bool TryClose()
    {
        if (!ActionFlag.CanAcquireMutex)
            return false;
        foreach (var material in SceneObject.GetComponentsInChildren<PBRMaterial>())
        {
            if (material.CachedRenderer is { EngineEnabled: true } solid)
                hiddenSolids.Add(solid);
        }
        hiddenSolids.ForEach(solid => solid.EngineEnabled = false);
        FadeOut(MyComponent);
        SlideOutDown(FightButton);
        return true;
    }

    /// <summary>Moves the two large buttons out of the way until <see cref="SlideBack"/> is called.</summary>
    public void SlideAway()
    {
        foreach (var button in (NComponent[])[FightButton, EditDeckButton])
            NComponentTransitions.SlideOutDown(button, slideAwayOffset, slideAwayDuration, slideAwayDelay, EaseOut);
    }

    public void SlideBack()
    {
        foreach (var button in (NComponent[])[FightButton, EditDeckButton])
        {
            Restore(button);
            NComponentTransitions.SlideInFromBelow(button, slideAwayOffset, slideAwayDuration, 0, EaseOut);
        }
    }

    protected override void EngineAwake()
    {
        base.EngineAwake();
        Instance = this;
    }

    protected override void EngineStart()
    {
        base.EngineStart();
        // The menu is about to be replaced by the login scene.
        if (!LoginModel.Instance.IsLoggedIn)
            return;
        SubscribeToButtons();
        UserModel.Instance.GiveUnrevealedCards();
        UserInfo.Data = UserModel.Instance.UserInfo;
        WizardModel.Instance.EnsureWizardsAreUnlocked();
        PostAudioEventOnEnter();
        FitScreen(static () => NScreen.IsSmallAspectRatio, ExchangeSizes);
        ShowTutorialProgress();
        editDeckNotificationGroupZl.Data = NotificationType.EditDeckMainScreen;
        ComeBackFromBattle();
        SubscribeToOtherPlayers();
    }

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        PopupScheduler.Instance.TogglePopupShowing(false);
        // The next battle may begin before the point for the last one has arrived at its chest.
        if (isVictoryPointFlying && LoginModel.Instance.IsLoggedIn)
            ReceiveVictoryPoint();
    }

    protected override void PostAudioEventOnEnter() =>
        AudioSystem.PostEvent(AudioEventsCache.GetUiTabSwitchInName(SoundName, ActiveWizardName));

    protected override void PostAudioEventOnExit() =>
        AudioSystem.PostEvent(AudioEventsCache.GetUiTabSwitchOutName(SoundName, ActiveWizardName));

    private static void OnChallengeReceived(Protocol.ChallengeNotification challenge)
    {
        HintController.Instance.CloseAll(force: false);
        if (!ChallengeNotificationMainScreenHint.IsOnMainScreen)
            ChallengeNotificationHint.Show(challenge);
        ChallengeNotificationMainScreenHint.Show(challenge);
    }

    private void MakeFightButtonAvailable()
    {
        FightButton.VisibleAndEnabled = true;
        FightButton.Alpha = 1;
        FightButton.Parent!.ForceResize();
    }

    private void ExchangeSizes()
    {
        mushrooms.Visible = !NScreen.IsSmallAspectRatio;
        // The large button extends below the left column, whose second card is therefore placed lower.
        VictoryChestController.MyComponent.LayoutSettings!.TopOffset.Exchange(ref secondCardOnTablet);
        EditDeckButton.ExchangeWidth(ref editDeckWidthOnTablet);
        EditDeckButton.Parent!.ForceResize();
    }

    private void ShowTutorialProgress()
    {
        tutorialGroup.VisibleAndEnabled = !IsTutorialFinished;
        if (IsTutorialFinished)
            return;
        var battles = TutorialsModel.Instance.NumOfTutorialBattles;
        tutorialGroup.MainLabelAsLocalizedLabel!.SetLocalizationSettings(
            "tutorial_progress_label_description", battles.ToStringLookup());
        InvokeAfterSeconds(0.1, () => tutorialProgressList.DataProvider = new object?[battles]);
    }

    private void SubscribeToOtherPlayers()
    {
        var guilds = GuildsModel.Instance;
        SafeSubscribe(ChallengeFriendModel.Instance.OnChallengeReceived, OnChallengeReceived);
        if (ChallengeFriendModel.Instance.ReceivedChallenge is { } pending)
            ChallengeNotificationMainScreenHint.Show(pending);
        SafeSubscribe(guilds, GuildsModel.GuildJoinRequestAccepted, () => BeginGuildSound("UI_GUILD_REQUEST_ACCEPTED"));
        SafeSubscribe(guilds, GuildsModel.GuildInviteRequestReceived, () => BeginGuildSound("UI_GUILD_INVITE_MESSAGE"));
        SafeSubscribe(guilds, GuildsModel.GuildInviteRequestReceived, OfferGuild);
        OfferGuild();
        SafeSubscribe(guilds, GuildsModel.GuildJoinOrInviteRequestSeen, EndGuildSound);
    }

    private static void OfferGuild()
    {
        if (GuildsModel.Instance.TakeNewInvite() is { } invite)
            GuildInvitePopup.Offer(invite);
    }

    private void BeginGuildSound(string name)
    {
        if (MainMenuController.Instance?.CurrentScreenIndex == MainMenuController.GuildsScreenIndex)
            return;
        AudioSystem.PostEvent(name + "_IN");
        pendingGuildSound = name + "_OUT";
    }

    private void EndGuildSound()
    {
        if (pendingGuildSound != null)
            AudioSystem.PostEvent(pendingGuildSound);
        pendingGuildSound = null;
    }
}
