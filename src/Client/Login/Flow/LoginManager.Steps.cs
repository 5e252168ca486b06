using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

// Defines the order of the steps. Handlers that are subscribed again in a second run are still called only once.
public sealed partial class LoginManager
{
    private void OnDynamicSettingsFetched(EventArgs args)
    {
        DispatchProgress(LoginProgress.LoginToSocialNetwork);
        loginController.InitializeOptionalModules();
        safeSubscriber.SafeSubscribe(interruptHandlingNode, LoginEvents.UpdateAppSkipped, socialNetworkNode.InitAllSNManagers);
        safeSubscriber.SafeSubscribe(dynamicSettingsNode, LoginEvents.UpdateAppSkipped, socialNetworkNode.InitAllSNManagers);
        dynamicSettingsNode.ShowVersionPopup();
        LocalizationNode.LoadNewestLocalization();
        safeSubscriber.SafeSubscribe(socialNetworkNode, LoginEvents.SnManagersInitialized, lastIdNode.FindLastId);
        safeSubscriber.SafeSubscribe(lastIdNode, LoginEvents.LastIdExist, OnLastIdExist);
        safeSubscriber.SafeSubscribe(lastIdNode, LoginEvents.LastIdDontExist, OnLastIdDontExist);
        safeSubscriber.SafeSubscribe(socialNetworkNode, LoginEvents.LoggedInToSocialNetworkAndLoadedUserData, OnIdentityKnown);
        safeSubscriber.SafeSubscribe(osLoginNode, LoginEvents.OSLogin, OnOSLogin);
        safeSubscriber.SafeSubscribe(gwLoginNode, LoginEvents.GWLoginDone, OnGWLoginDone);
    }

    private void OnLastIdExist(EventArgs args)
    {
        ExplicitLoginType = SocialNetworkType.VORHALE_LOGIN_ID;
        OnIdentityKnown(args);
    }

    private void OnLastIdDontExist(EventArgs args) => LogInBy(
        AccountRecovery.IsChosen ? SocialNetworkType.FACEBOOK
        : OptionalModulesSettings.Instance.SeamlessLoginEnabled && !SeamlessFailed ? socialNetworkNode.NativeSocialNetworkType
        : SocialNetworkType.GUEST);

    private void LogInBy(SocialNetworkType network)
    {
        ExplicitLoginType = network;
        AnalyticsUtilTracker.LoginFlowLoggingToSocialNetwork((int)ExplicitLoginType);
        socialNetworkNode.LoginToSocialNetwork(ExplicitLoginType);
    }

    private void OnIdentityKnown(EventArgs args)
    {
        DispatchProgress(LoginProgress.LoginToOveerseer);
        osLoginNode.LoginToOS();
    }

    private void OnOSLogin(EventArgs args)
    {
        if (!osLoginNode.IsRegistration || ExplicitLoginType != SocialNetworkType.GUEST || !AccountRecovery.IsLikely)
        {
            EnterGameworld();
            return;
        }
        var attempt = Attempt;
        AccountRecovery.Ask(hasPlayed =>
        {
            if (attempt != Attempt)
                return;
            if (!hasPlayed)
            {
                EnterGameworld();
                return;
            }
            osLoginNode.Clear();
            LogInBy(SocialNetworkType.FACEBOOK);
        });
    }

    private void EnterGameworld()
    {
        DispatchProgress(LoginProgress.LoginToGameworld);
        gwLoginNode.LoginToGameworld();
    }

    private void OnGWLoginDone(EventArgs args)
    {
        // The login may have been restarted in the meantime.
        if (gwLoginNode.GWLoginModel is not { } login)
            return;
        AccountRecovery.IsChosen = false;
        GameworldSession.PostponeBroadcasts = false;
        utmNode.ClearUtmInfo();
        FetchPaymentSettings(login);
        VorhaleAnalytics.Instance.UserId = login.LoginId;
        AnalyticsUtilTracker.LoginFlowGWDone();
        AppsFlyerWrapper.setCustomerUserID(login.TrackingId);
        AppsFlyerWrapper.trackEvent("login");
        var language = LanguageUtil.FindLanguageBasedOnLocale(login.LanguageCode);
        if (language.Code == login.LanguageCode && language.Code != usedLanguage?.Code)
        {
            LanguageUtil.SetCachedLanguageId(language.Id);
            LocalizationNode.LoadNewestLocalization();
        }
        // The game's requests do not need the texts, so they are sent while the login scene is already being left, with a full
        // progress bar.
        if (!LoginDone)
            DispatchProgress(LoginProgress.DoCustomServerRequest);
        loginController.DoCustomServerRequests(login);
    }

    /// <summary>Runs in the background. The login does not wait for these settings.</summary>
    private static void FetchPaymentSettings(GWLoginModel login)
    {
        PaidPremiumCurrencyModel.Instance.SignalFetchingStarted();
        DynamicSettingsManager.Instance.FetchPaymentSettings(
            login.LoginId, login.RegistrationTime, [new DynamicSettingsManager.PromotionRule(7, 0)],
            () => PaidPremiumCurrencyModel.Instance.PopulateModel(PaymentsSettings.Instance, login.PaymentId));
    }
}
