using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>
/// Brings the player from the login scene into a session with the game world: settings, version, texts, identity, account
/// server, game world, the game's own requests. Each retry begins with <see cref="BeginLogin"/>.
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

    /// <summary>Counts the calls of <see cref="BeginLogin"/>.</summary>
    public int Attempt { get; private set; }

    /// <summary>The platform's network refused the player: for the rest of the run they log in as a guest.</summary>
    public bool SeamlessFailed { get; set; }

    /// <summary>The kind of identity that the account server is told.</summary>
    public SocialNetworkType ExplicitLoginType { get; private set; }
    public bool OSLoginInProgress { get; set; }
    public bool GWLoginInProgress { get; set; }

    /// <summary>The open message about an error. It goes when the login begins again by another way.</summary>
    public AlertPopup? DefaultPopup { get; set; }

    /// <summary>The player has to decide something; lost sessions are of no interest meanwhile.</summary>
    public bool HandlingInterruptInProgress { get; set; }

    /// <summary>The player is in the game. Nothing interrupts the login any more.</summary>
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

    /// <summary>The game's requests are done. If wanted, the clock must be in step first.</summary>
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

    public void Destroy()
    {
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
