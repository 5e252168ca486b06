using System.Globalization;
using System.Linq;
using System.Text;
using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>
/// Logs in to the game world server that the account server selected. The request contains the game's own login data.
/// </summary>
public sealed class GWLoginNode(
    LoginManager loginManager, OSLoginNode osLoginNode, UtmParamsNode utmParamsNode, GWCustomBusinessLogic? customLogic,
    ISerializationStrategy serializationStrategy) : LoginFlowNode(loginManager)
{
    private bool forceLogin;

    /// <summary>True while the session is being closed, so that the next connection can take over the account.</summary>
    private bool waitsForDisconnect;

    /// <summary>Needed because any other response stops the session's own timeout.</summary>
    private ITimerInfo? answerTimer;

    /// <summary>Null until the login to the game world has succeeded.</summary>
    public GWLoginModel? GWLoginModel { get; private set; }

    private Session Server => LoginManager.GameworldSession;

    public override void Clear()
    {
        Server.UnubscribeFromSessionEvents(OnSessionEvent);
        NTimer.TerminateAndClear(ref answerTimer);
        GWLoginModel = null;
        forceLogin = false;
        waitsForDisconnect = false;
    }

    public override void Release()
    {
        Server.UnubscribeFromSessionEvents(OnSessionEvent);
        NTimer.TerminateAndClear(ref answerTimer);
    }

    /// <summary>Logs in and ends the session of the same account on another device.</summary>
    public void ForceLoginToGameworld()
    {
        forceLogin = true;
        osLoginNode.KeepLastGameworld();
        if (Server.IsConnected)
        {
            // The request needs a new connection, and connecting again to the same host would keep the existing one.
            waitsForDisconnect = true;
            LoginManager.DisconnectGameworld();
        }
        else
        {
            LoginToGameworld();
        }
    }

    /// <summary>Called when the session has been closed by the login process itself.</summary>
    public void OnExpectedDisconnect()
    {
        if (!waitsForDisconnect)
            return;
        waitsForDisconnect = false;
        LoginToGameworld();
    }

    public void LoginToGameworld()
    {
        AnalyticsUtilTracker.LoginFlowLoginToGW();
        LoginManager.GWLoginInProgress = true;
        if (osLoginNode.FindGameworld() is not { } gameworld)
        {
            AnalyticsUtilTracker.LoginFlowGWError(nameof(LoginInterruptCode.GWOffline));
            LoginManager.HandleInterrupt(LoginInterruptCode.GWOffline);
            return;
        }
        try
        {
            Server.PostponeBroadcasts = true;
            Server.SubscribeForSessionEvents(OnSessionEvent);
            LoginManager.ExpectGameworld();
            Server.Connect(
                gameworld.address ?? "", gameworld.port, ServerCommunicationSettings.Instance[ServerType.Gameworld],
                serializationStrategy, true);
        }
        catch (Exception error)
        {
            logger.FatalError("Error in GW login.", error);
            Fail();
        }
    }

    private void OnSessionEvent(SessionEventCode eventCode, object? context)
    {
        if (eventCode == SessionEventCode.Connected)
        {
            StartAnswerTimer();
            Request(Server, HandlerCode.GAMEWORLD_LOGIN_OR_REGISTER, BuildRequest(), HandleGameworldResponse);
        }
        else if (eventCode == SessionEventCode.Disconnected)
        {
            NTimer.TerminateAndClear(ref answerTimer);
            AnalyticsUtilTracker.LoginFlowGWError(nameof(LoginInterruptCode.GWDisconnect));
        }
    }

    private void StartAnswerTimer()
    {
        NTimer.TerminateAndClear(ref answerTimer);
        answerTimer = NTimer.Start(ServerCommunicationSettings.Instance[ServerType.Gameworld].RequestTimeout / 1000.0, () =>
        {
            answerTimer = null;
            Server.UnubscribeFromSessionEvents(OnSessionEvent);
            Fail();
        });
    }

    private GWLoginRequest BuildRequest()
    {
        var source = utmParamsNode.SourceInfo;
        _ = long.TryParse(source?.viral_id, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var viralLoginId);
        return new GWLoginRequest
        {
            loginInfo = osLoginNode.LoginInfo,
            gameworldLoginInfo = osLoginNode.GameworldLoginInfo,
            languageCode = LanguageUtil.GetCachedLanguageCode(),
            platformInfo = LoginMessagesBuilder.BuildPlatformInfo(),
            deviceInfo = LoginMessagesBuilder.BuildDeviceInfo(),
            forceLogin = forceLogin,
            trackingInfo = new TrackingInfo
            {
                campaign = source?.utm_campaign ?? "",
                medium = source?.utm_medium ?? "",
                source = source?.utm_source ?? "",
                viralLoginId = viralLoginId,
                store = StoreData.Instance.Name,
            },
            customPayload = customLogic?.CreateRequestPayload(),
        };
    }

    private void HandleGameworldResponse(int handlerCode, object? message)
    {
        Server.UnubscribeFromSessionEvents(OnSessionEvent);
        NTimer.TerminateAndClear(ref answerTimer);
        LoginManager.GWLoginInProgress = false;
        switch ((message as GWLoginResponse)?.status)
        {
            case GWLoginStatus.LOGIN_SUCCESS or GWLoginStatus.REGISTRATION_SUCCESS:
                Succeed((GWLoginResponse)message!);
                break;
            case GWLoginStatus.REGISTRATIONS_CLOSED:
                Server.Disconnect();
                Interrupt(LoginInterruptCode.RegistrationClosed);
                break;
            case GWLoginStatus.PREVIOUS_SESSION_ACTIVE when !forceLogin:
                AnalyticsUtilTracker.LoginFlowGWError(nameof(LoginInterruptCode.ForceLogin));
                LoginManager.HandleInterrupt(LoginInterruptCode.ForceLogin);
                break;
            case GWLoginStatus.VORHALE_LOGIN_ID_VALIDATION_FAILED:
                Server.Disconnect();
                LoginConstants.ForgetLogin();
                LoginManager.BeginLogin();
                break;
            case GWLoginStatus.USER_BANNED:
                AnalyticsUtilTracker.LoginFlowGWError(nameof(LoginInterruptCode.UserBanned));
                Server.Disconnect();
                LoginManager.HandleInterrupt(LoginInterruptCode.UserBanned);
                break;
            default:
                Fail();
                break;
        }
    }

    private void Succeed(GWLoginResponse response)
    {
        var model = new GWLoginModel
        {
            IsRegistration = response.status == GWLoginStatus.REGISTRATION_SUCCESS,
            LoginId = response.loginId,
            PaymentId = response.paymentId,
            TrackingId = response.trackingId,
            RegistrationTime = response.registrationTime,
            LanguageCode = response.languageCode,
            SocialNetworkLoginInfoList = response.loginInfoList,
        };
        if (response.loginInfoList.FirstOrDefault(info => info.snType == SocialNetworkType.VORHALE_LOGIN_ID) is not { } identity
            || customLogic?.HandleResponsePayload(response.status, response.customPayload, response.loginId) == false)
        {
            Fail();
            return;
        }
        Storage.Instance.StoreStringForKey(LoginConstants.LastIdKey, identity.snId ?? "");
        Storage.Instance.StoreStringForKey(
            LoginConstants.LastValidationDataKey, Encoding.UTF8.GetString(identity.validationData ?? []));
        GWLoginModel = model;
        Dispatch(LoginEvents.GWLoginDone);
    }

    private void Fail()
    {
        AnalyticsUtilTracker.LoginFlowGWError(nameof(LoginInterruptCode.GWDisconnect));
        Server.Disconnect();
        Interrupt(LoginInterruptCode.GWDisconnect);
    }

    /// <summary>
    /// If a new player was refused by one game world, the loss of that session is expected and the next one is tried.
    /// </summary>
    private void Interrupt(LoginInterruptCode code)
    {
        if (!LoginManager.CanTryNextGameworld)
            LoginManager.HandleInterrupt(code);
    }
}
