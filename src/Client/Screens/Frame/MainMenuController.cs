namespace Gloamcraft.Client;

/// <summary>The frame of the main menu. It creates each screen when it is first opened, and switches between them.</summary>
public sealed partial class MainMenuController : AddonEventDispatcher<NGroup>, ICheckedContent
{
    public const int MainScreenIndex = 0;
    public const int GuildsScreenIndex = 1;
    public const int LeaderboardsScreenIndex = 2;
    public const int CommunityScreenIndex = 3;
    public const int ShopScreenIndex = 4;

    public static readonly EventType OnScreenChanged = EventManager.CreateEventType();

    private const string ScreensFolder = "UIPrefabs/MainMenu/Screen/";

    /// <summary>
    /// Whether the player has pressed anything since the models were last loaded again. If the server refuses a change that the
    /// client makes at each login, they must not be loaded without end.
    /// </summary>
    private static bool hasPressed = true;

    [Authored(Required = true)] private NGroup appScreensHolder;
    [Authored(Required = true)] private MenuScreenController mainScreen;

    /// <summary>The templates of the screens after the main one.</summary>
    [Authored] private List<string> screensTemplates = [];

    [Authored(Required = true)] private NComponent lockedScreenTemplate;
    [Authored(Required = true)] private NGroup overlayHolder;
    [Authored(Required = true)] private NComponent backgroundTexture;

    /// <summary>The height at the bottom of the main screen that is covered. The arena is shown above it.</summary>
    [Authored] private Dimension terraceHeight;

    private MenuScreenController?[] screens = [];
    private int currentScreenIndex;

    public static MainMenuController? Instance { get => field.OrNull(); private set; }

    public static bool IsOnMainScreen => Instance?.CurrentScreenController is MainScreenController;
    public static bool IsOnShopScreen => Instance?.CurrentScreenController is ShopController;
    public static bool IsOnLeaderbordScreen => Instance?.CurrentScreenController is LeaderboardsController;
    public static bool IsOnGuildScreen => Instance?.CurrentScreenController is GuildsScreen;

    /// <summary>Setting this may have no effect, because the current screen can refuse to close.</summary>
    public int CurrentScreenIndex
    {
        get => currentScreenIndex;
        set
        {
            if (value != currentScreenIndex && value >= 0 && value < screens.Length)
                SwitchTo(value);
        }
    }

    public MenuScreenController CurrentScreenController => screens[currentScreenIndex]!;
    public NComponent CurrentScreen => CurrentScreenController.MyComponent;
    public string CurrentScreenName => CurrentScreen.SceneObject.Name;
    public NGroup OverlayHolder => overlayHolder;

    public static bool IsScreenLocked(int index) =>
        index > MainScreenIndex && !TutorialsModel.Instance.AreAllTutorialBattlesFinished;

    public T CurrentScreenAs<T>()
        where T : MenuScreenController => (T)CurrentScreenController;

    public void ReturnToMainScreen() => CurrentScreenIndex = MainScreenIndex;
    public void NavigateToGuilds() => CurrentScreenIndex = GuildsScreenIndex;
    public void NavigateToShop() => CurrentScreenIndex = ShopScreenIndex;
    public void NavigateToBuyGold() => Reach<ShopController>(ShopScreenIndex)?.NavigateToGold();
    public void NavigateToBuyGems() => Reach<ShopController>(ShopScreenIndex)?.NavigateToGems();
    public void NavigateToBuyVip() => Reach<ShopController>(ShopScreenIndex)?.NavigateToVIP();
    public void NavigateToFriendsLeaderboard() =>
        Reach<LeaderboardsController>(LeaderboardsScreenIndex)?.NavigateToFriendsLeaderboard();

    public void Check(Action<string> report)
    {
        foreach (var name in screensTemplates)
        {
            if (Platform.Content.Load<MenuScreenController>(ScreensFolder + name) == null)
                report($"{ScreensFolder}{name} is no screen of the menu.");
        }
    }

    protected override void EngineAwake()
    {
        base.EngineAwake();
        screens = new MenuScreenController?[1 + screensTemplates.Count];
        screens[MainScreenIndex] = mainScreen;
    }

    protected override void EngineEnable() => Instance = this;

    protected override void EngineDisable() => Instance = null;

    protected override void EngineStart()
    {
        base.EngineStart();
        InputEventManager.Instance.Subscribe(GuiEventType.MouseDown, OnPress);
        UpdateBackground();
        SafeSubscribe(UserModel.Instance, UserModel.ArenaUp, UpdateBackground);
        SafeSubscribe(UserModel.Instance, UserModel.ArenaDown, UpdateBackground);
        SafeSubscribe(NLocalization.Instance, NLocalization.LanguageChanged, RefreshLists);
        LiveEventUtil.SetAudioSwitch();
        if (Host.Options.Mode != HostMode.None)
            StartRoutine(PreloadScreens());
    }

    protected override void EngineUpdate()
    {
        CurrentScreen.VisibleAndEnabled = true;
        if (LoginModel.Instance.IsLoggedIn && !IsReloadDue())
            return;
        NavigationZL.Instance.Logout(deleteStorageKey: false, deleteKeychain: false);
        EngineEnabled = false;
    }

    private static void OnPress(NEvent press) => hasPressed = true;

    /// <summary>Whether the models have to be loaded again, and the player does nothing that this would interrupt.</summary>
    private static bool IsReloadDue()
    {
        if (!LoginModel.Instance.IsOutdated || !IsOnMainScreen || PopupManager.Instance.IsAnyPopupOpened
            || MainScreenActionMutex.Instance is not { CanAcquireMutex: true } || !BattleModel.Instance.IsReadyToStart(false)
            || Toaster.IsShowing || !hasPressed)
        {
            return false;
        }
        hasPressed = false;
        return true;
    }

    /// <summary>
    /// Updates all lists after a change of language. Labels with a localization key update themselves, but texts created by
    /// list cells do not.
    /// </summary>
    private void RefreshLists() =>
        appScreensHolder.SceneObject.GetComponentsInChildren<NBaseList>(includeInactive: true).ForEach(list => list.Refresh());

    /// <summary>Returns null if the screen cannot be changed or is still locked.</summary>
    private T? Reach<T>(int index)
        where T : MenuScreenController
    {
        CurrentScreenIndex = index;
        return CurrentScreenController as T;
    }

    private void SwitchTo(int index)
    {
        var left = CurrentScreenController;
        var mayGo = left.TryClose() && HasScreen(index);
        if (mayGo)
        {
            left.Hide();
            currentScreenIndex = index;
        }
        ApplicationNavigationController.Instance?.MenuItemList.SelectedIndex = currentScreenIndex;
        if (!mayGo)
            return;
        CurrentScreenController.Show();
        AnalyticsZlTracker.ScreenChanged();
        Dispatch(OnScreenChanged);
        GameNotifications.GetNotificationWrapper(NotificationType.NavigationMainScreen)!.Signal();
        UpdateBackground();
    }

    private bool HasScreen(int index)
    {
        if ((screens[index] ??= CreateScreen(index)) != null)
            return true;
        EngineLog.Error($"The menu's screen {screensTemplates[index - 1]} cannot be made.");
        // The current screen has just started its closing animation, so the new one is shown in the next update.
        MainThreadInvoker.InvokeOnNextUpdate(() => this.OrNull()?.CurrentScreenController.Show());
        return false;
    }

    private MenuScreenController? CreateScreen(int index)
    {
        var template = IsScreenLocked(index)
            ? lockedScreenTemplate
            : NResources.Load<MenuScreenController>(ScreensFolder + screensTemplates[index - 1])?.MyComponent;
        if (template == null || GuiUtil.InstantiateNComponent(appScreensHolder, template) is not { } screen)
            return null;
        (screen.LayoutSettings ?? screen.AddSettings<NLayoutSettings>()).ShouldLayoutLikeBackground = true;
        appScreensHolder.ForceResize();
        return screen.GetComponent<MenuScreenController>();
    }

    private void UpdateBackground()
    {
        backgroundTexture.Texture!.mainTexture = IsOnMainScreen
            ? ArenaUtil.GetArenaBackground(UserModel.Instance.ArenaLevel)
            : CurrentScreenController.Painting ?? WizardTextureUtil.GetDefaultBackground();
        backgroundTexture.Parent!.ContentPaddingBottom = IsOnMainScreen ? terraceHeight.ActualValue : 0;
        backgroundTexture.Parent.ForceResize();
    }
}
