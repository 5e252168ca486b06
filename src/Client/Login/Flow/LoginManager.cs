using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>
/// Runs the login from the login scene to a session with the game world: settings, version check, texts, identity, account
/// server, game world server and the game's own requests. Each attempt starts with <see cref="BeginLogin"/>.
/// </summary>
public sealed partial class LoginManager : EventDispatcher
{
    private readonly ILoginController loginController;
    private readonly bool waitForTimeSync;
    private readonly SafeSubscriber safeSubscriber = new();
    private readonly CheckForLastIdNode lastIdNode;
    private readonly OSLoginNode osLoginNode;
    private readonly UtmParamsNode utmNode;
    private readonly GWLoginNode gwLoginNode;
    private readonly DynamicSettingsNode dynamicSettingsNode;
    private readonly SocialNetworkNode socialNetworkNode;
    private readonly InterruptHandlingNode interruptHandlingNode;
    private LanguageInfo? usedLanguage;

    public LoginManager(ILoginController controller, bool waitForTimeSync, GWCustomBusinessLogic? customLogic)
    {
        loginController = controller;
        this.waitForTimeSync = waitForTimeSync;
        DynamicSettingsManager.Instance.Clear();
        lastIdNode = new CheckForLastIdNode(this);
        osLoginNode = new OSLoginNode(this, lastIdNode, controller.GetSerializationStrategy());
        utmNode = new UtmParamsNode(this);
        gwLoginNode = new GWLoginNode(this, osLoginNode, utmNode, customLogic, controller.GetSerializationStrategy());
        dynamicSettingsNode = new DynamicSettingsNode(this);
        LocalizationNode = new LocalizationNode(this);
        socialNetworkNode = new SocialNetworkNode(this);
        interruptHandlingNode = new InterruptHandlingNode(this, gwLoginNode, lastIdNode);
        safeSubscriber.SafeSubscribe(dynamicSettingsNode, LoginEvents.DynamicSettingsFetched, OnDynamicSettingsFetched);
    }

    public LocalizationNode LocalizationNode { get; }

    /// <summary>Changes when a login begins or is cancelled, so that steps of earlier ones can be ignored.</summary>
    public int Attempt { get; private set; }

    /// <summary>
    /// True if the login with the platform's network failed. The player is then logged in as a guest until the program ends.
    /// </summary>
    public bool SeamlessFailed { get; set; }

    /// <summary>The type of identity that is sent to the account server.</summary>
    public SocialNetworkType ExplicitLoginType { get; private set; }
    public bool OSLoginInProgress { get; set; }
    public bool GWLoginInProgress { get; set; }

    /// <summary>
    /// The message about an error that is currently open. It is closed when the login is restarted in another way.
    /// </summary>
    public AlertPopup? DefaultPopup { get; set; }

    /// <summary>True while the player has to answer a question. Lost sessions are ignored during this time.</summary>
    public bool HandlingInterruptInProgress { get; set; }

    /// <summary>True when the login is complete. It can no longer be interrupted.</summary>
    public bool LoginDone { get; private set; }

    public ISocialNetworkUser? LoggedInUser =>
        AccountManager.Instance.GetSocialNetworkManager((int)ExplicitLoginType)?.LoggedInUser;

    public void BeginLogin()
    {
        Attempt++;
        TakeSessions();
        socialNetworkNode.Release();
        DynamicSettingsManager.Instance.Clear();
        HandlingInterruptInProgress = OSLoginInProgress = GWLoginInProgress = LoginDone = false;
        ExplicitLoginType = SocialNetworkType.UNDEFINED_SN_TYPE;
        osLoginNode.Clear();
        gwLoginNode.Clear();
        lastIdNode.Clear();
        ChooseLanguage();
        utmNode.PrepareUtmParams();
        Framework.DeviceInfo.Instance.FindDeviceIdAsync();
        var popup = DefaultPopup;
        DefaultPopup = null;
        if (popup.Alive())
            popup!.Close(true);
        DispatchProgress(LoginProgress.LoadDynamicSettings);
        dynamicSettingsNode.LoadDynamicSettings();
    }

    /// <summary>
    /// Called when the game's requests are complete. If required, it first waits until the clock is synchronised.
    /// </summary>
    public void FinishLogin()
    {
        DispatchProgress(LoginProgress.FinishLogin);
        AnalyticsUtilTracker.LoginDone(StoreData.Instance.PlatformId);
        var clock = GameworldSession.ServerClock;
        if (!waitForTimeSync || clock == null || clock.RequiredAccuracyAchieved)
            Finish();
        else
            clock.Subscribe(ServerClockEvents.Updated, OnClockUpdated);
    }

    public void HandleInterrupt(LoginInterruptCode code)
    {
        DispatchProgress(LoginProgress.ProgressStopped);
        if (!LoginDone)
            interruptHandlingNode.HandleInterrupt(code);
    }

    public void DispatchProgress(LoginProgress progress) =>
        loginController.Dispatch(LoginEvents.LoginProgressChanged, new LoginProgressChangedArgs(loginController, progress));

    /// <summary>Cancels the login.</summary>
    public void Destroy()
    {
        Attempt++;
        safeSubscriber.UnsubscribeAll();
        socialNetworkNode.Release();
        LocalizationNode.Release();
        osLoginNode.Release();
        gwLoginNode.Release();
        ReleaseSessions();
    }

    private void OnClockUpdated(EventArgs args)
    {
        if (GameworldSession.ServerClock is not { } clock || !clock.RequiredAccuracyAchieved)
            return;
        clock.Unsubscribe(ServerClockEvents.Updated, OnClockUpdated);
        Finish();
    }

    private void Finish()
    {
        loginController.OnLoginDone();
        LoginDone = true;
    }

    private void ChooseLanguage()
    {
        if (LanguageUtil.GetCachedLanguageId() == -1)
        {
            usedLanguage = LanguageUtil.FindBestLanguageBasedOnSystemLanguage();
            LanguageUtil.SetCachedLanguageId(usedLanguage.Id);
        }
        else
        {
            usedLanguage = LanguageUtil.GetLanguageInfoById(LanguageUtil.GetCachedLanguageId());
        }
    }
}
