using System.Linq;

namespace Gloamcraft.Client;

/// <summary>
/// The header of the main menu with the player, the counters and the back button. It is always above all popups.
/// </summary>
public sealed partial class ApplicationHeaderController : PseudoSingleton<ApplicationHeaderController>
{
    private const int DepthPerPopup = 10;
    private const float FadeInDuration = 0.1f;

    [Authored(Required = true)] public CurrencyGroup GoldGroup;
    [Authored(Required = true)] public CurrencyGroup GemsGroup;
    [Authored(Required = true)] public CurrencyGroup RatingGroup;
    [Authored(Required = true)] public XpCurrencyGroup XpCurrencyGroup;
    [Authored(Required = true)] public NComponent LevelGroupHolder;
    [Authored(Required = true)] public NComponent SettingsButton;
    [Authored(Required = true)] public MainScreenUserInfo MainScreenUserInfo;
    [Authored(Required = true)] public NComponent UsernameHolder;
    [Authored(Required = true)] public NGroup BackButton;
    [Authored(Required = true)] public NComponent TitleLabel;
    [Authored(Required = true)] private NGroup currencyGroup;

    /// <summary>Contains the name, its background and the avatar, which are shown and hidden together.</summary>
    [Authored(Required = true)] private NComponent usernameGroup;

    private int fadeOuts;

    public NGroup MyComponent => field ??= GetComponent<NGroup>()!;
    public float Height => currencyGroup.Height;
    public NLabel? UserNameLabel => MainScreenUserInfo.UsernameLabel;
    public int StartPanelDepth { get; private set; }

    /// <summary>If true, the counters do not follow the wallet. Popups set this through their <see cref="MenuScope"/>.</summary>
    public bool IgnoreWalletModel
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            OnModelUpdated();
        }
    }

    private static bool IsPastTutorial => TutorialsModel.Instance.AreAllTutorialBattlesFinished;

    /// <summary>Changes only the displayed number.</summary>
    public void AddGoldAmount(int amount) => GoldGroup.Amount += amount;

    public void AddGemAmount(int amount) => GemsGroup.Amount += amount;

    /// <summary>Each call must be followed by a fade-in.</summary>
    public void FadeOut(float duration)
    {
        fadeOuts++;
        FadeAnimator.FadeOut(MyComponent, duration);
        MyComponent.Enabled = false;
    }

    public void FadeIn()
    {
        fadeOuts = Math.Max(0, fadeOuts - 1);
        if (fadeOuts == 0 && !FadeAnimator.FadeIn(MyComponent, FadeInDuration, callback: EnableUnlessFaded))
            EnableUnlessFaded();
    }

    protected override void EngineStart()
    {
        base.EngineStart();
        if (!LoginModel.Instance.IsLoggedIn)
            return;
        SubscribeToButtons();
        SubscribeToModels();
        UserModel.Instance.ReceiveFlyingExperience();
        SafeSubscribe(Popup.StaticEventDispatcher, Popup.PopupOpeningStarted, RiseAbovePopups);
        SafeSubscribe(Popup.StaticEventDispatcher, Popup.PopupClosingStarted, RiseAbovePopups);
        FitScreen(ScaleToScreen);
        FillData();
        if (!IsPastTutorial)
            HideRatingGroup();
        StartPanelDepth = MyComponent.PanelAddon!.depth;
        // The main screen may have started first and may have opened the popup from which the last battle was started.
        RiseAbovePopups();
        MyComponent.ForceResize();
    }

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        PointUpHint.Hide();
    }

    private void SubscribeToModels()
    {
        var user = UserModel.Instance;
        SafeSubscribe(WalletModel.Instance, WalletModel.ModelUpdated, OnModelUpdated);
        SafeSubscribe(user, UserModel.RatingAdded, OnModelUpdated);
        SafeSubscribe(user, UserModel.OnExperienceGained, MainScreenUserInfo.Refresh);
        SafeSubscribe(user, UserModel.OnLevelUp, CelebrateLevel);
    }

    /// <summary>
    /// The popup for a new level may open above the popup that caused it, but not during the search for a battle or while a
    /// chest is being opened.
    /// </summary>
    private static void CelebrateLevel()
    {
        var level = UserModel.Instance.Level;
        var isOpeningChest = PopupManager.Instance.TopPopupAddon is ChestPopup or OrbOpeningPopup or NewCardOpeningPopup;
        PopupScheduler.Instance.ScheduleShowing(() => LevelUpPopup.Show(level), ignoreOpenPopups: !isOpeningChest);
    }

    private void OnModelUpdated()
    {
        if (!IgnoreWalletModel)
            FillData();
    }

    private void FillData()
    {
        GoldGroup.Amount = WalletModel.Instance.SoftCurrency.AmountWithReservations;
        GemsGroup.Amount = WalletModel.Instance.HardCurrency.AmountWithReservations;
        RatingGroup.Amount = UserModel.Instance.Rating;
        MainScreenUserInfo.Data = UserModel.Instance.UserInfo;
    }

    private void EnableUnlessFaded() => MyComponent.Enabled = fadeOuts == 0;

    /// <summary>Only alerts are drawn above the header.</summary>
    private void RiseAbovePopups()
    {
        var popups = PopupManager.Instance.OpenedPopups.Count(popup => popup.Alive() && popup.GetComponent<AlertPopup>() == null);
        var depth = StartPanelDepth + popups * DepthPerPopup;
        GuiUtil.SetPanel(MyComponent, depth);
        GuiUtil.SetPanel(BackButton, depth + 1);
    }

    /// <summary>The header is designed for the widest screens. On a tablet it is scaled down as a whole.</summary>
    private void ScaleToScreen()
    {
        var scale = NScreen.IsSmallAspectRatio ? Screen.Width / Dimension.ScaledPixelsToReal(Screen.DefaultWidth) : 1f;
        MainScreenUserInfo.LayoutSettings!.RightOffset.SetRelative(1 - 1 / scale);
        MainScreenUserInfo.LayoutSettings.TopOffset.SetAbsolute(MainScreenUserInfo.Height * (1 - scale) / 2);
        MainScreenUserInfo.Transform.LocalScale = new Vector3(scale, scale, scale);
        MyComponent.ForceResize();
    }
}
