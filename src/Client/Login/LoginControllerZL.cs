using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>The game's part of the login, and the transition into the game.</summary>
public sealed partial class LoginControllerZL : AbstractLoginController
{
    public const string NoOldGloamcraftId = LoginModel.NoOldGloamcraftId;

    [Authored] private NLabel? versionLabel;
    private SerializationStrategyZL? serializationStrategy;

    /// <summary>The login that an earlier version of the game stored on this device, or null.</summary>
    public static string? OldGloamcraftId => LoginModel.OldGloamcraftId;

    protected override SceneInfo LoginSceneInfo => ScenesZL.Login;

    public override ISerializationStrategy GetSerializationStrategy() => serializationStrategy ??= new SerializationStrategyZL();

    /// <summary>The login does not wait for these requests. It ends when the models are filled.</summary>
    public override void DoCustomServerRequests(GWLoginModel gwLoginModel)
    {
        var networks = SocialNetworkModel.Instance;
        networks.SocialNetworkLoginInfoList.Clear();
        networks.SocialNetworkLoginInfoList.AddRange(gwLoginModel.SocialNetworkLoginInfoList);
        if (networks.IsUserLinkedWithSocilaNetwork(SocialNetworkType.FACEBOOK))
            networks.LinkAndLoginWithSocialNetwork(SocialNetworkType.FACEBOOK, false);
    }

    public override void InitializeOptionalModules()
    {
        if (OptionalModulesSettings.Instance.AppsFlyerEnabled)
        {
            AppsFlyerWrapper.Initialize(
                ServerAddresses.AttributionKey, AppInfo.I?.BundleIdentifier ?? "", AppsFlyerWrapper.DefaultPurchaseEvent);
        }
    }

    protected override void OnBeforeStart()
    {
        AudioInitializer.Initialize();
        ArtSettings.Initialize();
        LoginModel.ClearAllModelsAndData();
        VersionManager.Instance.SetVersionString(versionLabel);
        LoginModel.Instance.Initialize();
        LoginModel.Instance.Subscribe(LoginModel.OnLoginDone, OnModelsFilled);
        LoginModel.Instance.Subscribe(LoginModel.OnLoginFail, OnLoginFail);
        NavigationZL.Instance.Subscribe(NavigationZL.BeforeLogout, StopLogin);
        SocialNetworkModel.Instance.Initialize();
    }

    protected override LoginManager BuildLoginManager()
    {
        if (string.IsNullOrWhiteSpace(Storage.Instance.GetStringForKey(LoginModel.OldGloamcraftIdKey)))
        {
            var lastId = Storage.Instance.GetStringForKey(LoginConstants.LastIdKey);
            Storage.Instance.StoreStringForKey(
                LoginModel.OldGloamcraftIdKey, string.IsNullOrWhiteSpace(lastId) ? NoOldGloamcraftId : lastId);
        }
        return new LoginManager(this, false, new GWCustomBusinessLogicZl());
    }

    /// <summary>The texts may have been updated on the server since the program was started.</summary>
    protected override void OnStartFinished()
    {
        var before = VersionSettings.Instance;
        DynamicSettingsManager.Instance.GetAndLoadGeneralSettings(fetched =>
        {
            if (fetched && VersionSettings.Instance.Localization > before.Localization)
            {
                NLocalization.Instance.UpdateLocalizationsFromWeb(
                    LanguageUtil.GetLanguageInfoById(LanguageUtil.GetCachedLanguageId()));
            }
        }, false);
    }

    protected override void EngineDestroy()
    {
        NavigationZL.Instance.Unsubscribe(NavigationZL.BeforeLogout, StopLogin);
        StopLogin();
        base.EngineDestroy();
    }

    /// <summary>
    /// After a logout, this scene stays loaded for some frames. Answers that arrive in that time must not log the player in.
    /// </summary>
    private void StopLogin()
    {
        LoginModel.Instance.Unsubscribe(LoginModel.OnLoginDone, OnModelsFilled);
        LoginModel.Instance.Unsubscribe(LoginModel.OnLoginFail, OnLoginFail);
        NEngineEvents.Update -= WaitForMechanics;
        BattleModel.Instance.Unsubscribe(BattleModel.GameStateChanged, OnBattleStateChanged);
        loginManager?.Destroy();
    }

    private void OnModelsFilled()
    {
        CustomServerRequestsFinished();
        AnalyticsZlTracker.PushNotificationsState();
    }

    private void OnLoginFail(EventArgs args)
    {
        if (args is EventArgsWithStatus { Status: (int)WizardLoginResponse.LoginStatus.RegistrationsClosed })
            loginManager?.HandleInterrupt(LoginInterruptCode.RegistrationClosed);
    }
}
