using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>Asks the player what to do when a login is interrupted, and continues according to the answer.</summary>
public class InterruptHandlingNode(LoginManager loginManager, GWLoginNode gwLoginNode, CheckForLastIdNode lastIdNode)
    : LoginFlowNode(loginManager)
{
    public const string VersionTitleKey = "FrmVersion_dialog_title_available";
    public const string VersionUpdateAvailableKey = "FrmVersion_dialog_text_available";
    public const string VersionUpdateRequiredKey = "FrmVersion_dialog_text_required_ios";
    public const string SocialNetworkErrorTitleKey = "Social_network_error_title";
    public const string SocialNetworkErrorKey = "Social_network_connect_error";
    public const string ErrorConnectingTitleKey = "LoaderPopup_no_connection_title";
    public const string ErrorConnectingMessageKey = "LoaderPopup_no_connection_message";
    public const string GameworldOfflineMessageKey = "Gameworld_offline_new";
    public const string GameworldDailyMessageKey = "Gameworld_offline_daily";
    public const string UserBannedMessageKey = "Alert_banned_user_mobile";
    public const string NoInternetTitleKey = "No_internet_title";
    public const string NoIntermetMessageKey = "No_internet_message";
    public const string RegistrationClosedTitleKey = "Registration_closed_title";
    public const string RegistrationClosedMessageKey = "Registration_closed_message";
    public const string AlreadyLoggedInTitleKey = "LoaderPopup_already_logged_in_title";
    public const string AlreadyLoggedInMessageKey = "LoaderPopup_already_logged_in_message";
    public const string PlayingElsewhereKey = "LoaderPopup_playing_elsewhere_message";

    /// <summary>If a connection was lost while the program was in the background, a new login starts without a message.</summary>
    private static readonly TimeSpan ThresholdForAutomaticBeginLoginAfterEnteringForeground = TimeSpan.FromSeconds(1);

    private bool hasDeclinedToTakeOver;

    public virtual void HandleInterrupt(LoginInterruptCode code)
    {
        EngineLog.Info($"Login interrupt: {code}");
        LoginManager.HandlingInterruptInProgress = true;
        switch (code)
        {
            case LoginInterruptCode.GWOffline or LoginInterruptCode.GWUnknown:
                ShowFatalInterruptPopup(Text(ErrorConnectingTitleKey), Text(GameworldOfflineMessageKey));
                break;
            case LoginInterruptCode.GWMaintenance:
                ShowFatalInterruptPopup(Text(ErrorConnectingTitleKey), Text(GameworldDailyMessageKey));
                break;
            case LoginInterruptCode.NoInternetConnection:
                ShowFatalInterruptPopup(Text(NoInternetTitleKey), Text(NoIntermetMessageKey));
                break;
            case LoginInterruptCode.RegistrationClosed:
                ShowFatalInterruptPopup(Text(RegistrationClosedTitleKey), Text(RegistrationClosedMessageKey));
                break;
            case LoginInterruptCode.SNLoginFailed:
                var network = GetLocalizedNetworkName(LoginManager.ExplicitLoginType);
                ShowFatalInterruptPopup(
                    NLocalization.Get(SocialNetworkErrorTitleKey, [network]),
                    Text(SocialNetworkErrorKey));
                break;
            case LoginInterruptCode.SNInitializationFailed:
                LogInAsGuest();
                break;
            case LoginInterruptCode.UserBanned:
                ShowRefusal(Ask(ErrorConnectingTitleKey, UserBannedMessageKey), LeaveForSupport);
                break;
            case LoginInterruptCode.ForceLogin when hasDeclinedToTakeOver:
                // A new login would lead to the same account and ask the same question again, so the program ends.
                ShowRefusal(
                    AlertPopupInfo.OkPopup with { Title = Text(AlreadyLoggedInTitleKey), Message = Text(PlayingElsewhereKey) },
                    Services.LeaveProgram);
                break;
            case LoginInterruptCode.ForceLogin:
                AlertPopup.Show(Ask(AlreadyLoggedInTitleKey, AlreadyLoggedInMessageKey), TakeOver);
                break;
            case LoginInterruptCode.AppUpdateAvailable when !HasUpdatePage:
                AlertPopup.Show(Tell(VersionUpdateAvailableKey + "_no_page"), _ => UpdateOrSkip(PopupButtonType.Cancel));
                break;
            case LoginInterruptCode.AppUpdateAvailable:
                AlertPopup.Show(Ask(VersionTitleKey, VersionUpdateAvailableKey), UpdateOrSkip);
                break;
            case LoginInterruptCode.AppUpdateForce:
                AlertPopup.Show(
                    Tell(HasUpdatePage ? VersionUpdateRequiredKey : VersionUpdateRequiredKey + "_no_page"),
                    button =>
                    {
                        if (button == PopupButtonType.Confirm)
                            Update();
                    });
                break;
            default:
                ShowFatalInterruptPopup(Text(ErrorConnectingTitleKey), Text(ErrorConnectingMessageKey));
                break;
        }
    }

    /// <summary>Shows a message after which only a new login is possible.</summary>
    public void ShowFatalInterruptPopup(string title, string message)
    {
        if (NEngineEvents.LastApplicationEnteredForegroundTime
            + ThresholdForAutomaticBeginLoginAfterEnteringForeground >= NTime.UtcNow
            && NEngineEvents.LastApplicationEnteredBackgroundTime != DateTime.MinValue)
        {
            LoginManager.BeginLogin();
            return;
        }
        // The same failure can be reported twice. A second message would start a second login.
        if (LoginManager.DefaultPopup.Alive())
            return;
        if (DataErrors.Unsaved is { } reason)
        {
            title = DataErrors.UnsavedTitle;
            message = reason;
        }
        var info = (AlertPopupInfo.OkPopup with { Title = title, Message = message }).NamingLog();
        LoginManager.DefaultPopup = AlertPopup.Show(info, button =>
        {
            if (button != PopupButtonType.Confirm)
                return;
            // The popup closes itself.
            LoginManager.DefaultPopup = null;
            LoginManager.BeginLogin();
        });
    }

    public static string GetLocalizedNetworkName(SocialNetworkType type) => type switch
    {
        SocialNetworkType.GOOGLE_PLUS => Text("Google"),
        SocialNetworkType.FACEBOOK => Text("Facebook"),
        SocialNetworkType.GAME_CENTER => Text("GameCenter"),
        _ => "",
    };

    /// <summary>If false, only the server's operator can tell the player where the new version is.</summary>
    private static bool HasUpdatePage => IPages.IsWebPage(LocationSettings.Instance.UpdateAddress);

    private static string Text(string key) => NLocalization.Get(key);

    private static AlertPopupInfo Tell(string versionKey) =>
        AlertPopupInfo.OkPopup with { Title = Text(VersionTitleKey), Message = Text(versionKey) };

    private static AlertPopupInfo Ask(string titleKey, string messageKey) =>
        AlertPopupInfo.YesNoPopup with { Title = Text(titleKey), Message = Text(messageKey) };

    /// <summary>
    /// The player who was found can't play here. At the next start it could be the same one, so a member of the circle may sign
    /// in now.
    /// </summary>
    private static void ShowRefusal(AlertPopupInfo info, Action leave) => AlertPopup.Show(
        info with { CancelButtonVisible = AccountRecovery.IsLikely, CancelButtonString = Text("login_another_player") },
        button =>
        {
            if (button == PopupButtonType.Cancel)
                AccountRecovery.SignInAnother();
            else
                leave();
        });

    /// <summary>Without the stored login, the next start finds the computer's own player if another one is banned.</summary>
    private static void LeaveForSupport()
    {
        LoginConstants.ForgetLogin();
        Services.Pages.Open(AppSettings.Instance.SupportUrl ?? "");
        MainThreadInvoker.InvokeOnNextUpdate(Services.LeaveProgram);
    }

    /// <summary>Continues the login. From now on, lost sessions are handled again.</summary>
    private void GoOn() => LoginManager.HandlingInterruptInProgress = false;

    private void LogInAsGuest()
    {
        OptionalModulesSettings.Instance.SeamlessLoginEnabled = false;
        LoginConstants.ForgetLogin();
        LoginManager.SeamlessFailed = true;
        GoOn();
        lastIdNode.Dispatch(LoginEvents.LastIdDontExist);
    }

    private void TakeOver(PopupButtonType button)
    {
        if (button == PopupButtonType.Confirm)
        {
            GoOn();
            gwLoginNode.ForceLoginToGameworld();
        }
        else
        {
            hasDeclinedToTakeOver = true;
            LoginConstants.ForgetLogin();
            LoginManager.BeginLogin();
        }
    }

    private void UpdateOrSkip(PopupButtonType button)
    {
        if (button == PopupButtonType.Confirm)
        {
            Update();
            return;
        }
        AnalyticsUtilTracker.LoginFlowVersionSkip();
        GoOn();
        Dispatch(LoginEvents.UpdateAppSkipped);
    }

    private void Update()
    {
        AnalyticsUtilTracker.LoginFlowVersionUpdate();
        Services.Pages.Open(LocationSettings.Instance.UpdateAddress ?? "");
        MainThreadInvoker.InvokeOnNextUpdate(LoginManager.BeginLogin);
    }
}
