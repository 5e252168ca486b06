using System.Globalization;
using System.Text;
using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>Requests the game world server for an identity from the account server.</summary>
public sealed class OSLoginNode(
    LoginManager loginManager, CheckForLastIdNode lastIdNode, ISerializationStrategy serializationStrategy)
    : LoginFlowNode(loginManager)
{
    private IReadOnlyList<GameworldInfo> availableGameworlds = [];
    private int currentAttemptGameworldIndex;

    /// <summary>The identity that was sent to the account server.</summary>
    public SocialNetworkLoginInfo? LoginInfo { get; private set; }

    /// <summary>The identity that the account server wants to be sent to the game world.</summary>
    public SocialNetworkLoginInfo? GameworldLoginInfo { get; private set; }

    /// <summary>True for a new player. The available game worlds are then tried one after the other.</summary>
    public bool IsRegistration { get; private set; }

    public bool HasMoreAvailableGameworlds => currentAttemptGameworldIndex < availableGameworlds.Count;

    private Session Server => LoginManager.OverseerSession;

    public override void Clear()
    {
        Server.UnubscribeFromSessionEvents(OnSessionEvent);
        availableGameworlds = [];
        currentAttemptGameworldIndex = 0;
        LoginInfo = null;
        GameworldLoginInfo = null;
        IsRegistration = false;
    }

    public override void Release() => Server.UnubscribeFromSessionEvents(OnSessionEvent);

    public void LoginToOS()
    {
        AnalyticsUtilTracker.LoginFlowLoginToOS();
        LoginManager.OSLoginInProgress = true;
        try
        {
            var locations = LocationSettings.Instance;
            Server.SubscribeForSessionEvents(OnSessionEvent);
            LoginManager.ExpectOverseer();
            Server.Connect(
                locations.OverseerAddress ?? "", locations.OverseerPort,
                ServerCommunicationSettings.Instance[ServerType.Overseer],
                serializationStrategy, true);
        }
        catch (Exception error)
        {
            logger.FatalError("Error on logging to OverSeer", error);
            Fail(LoginInterruptCode.OSDisconnect);
        }
    }

    /// <summary>Returns the game world to try next. For an existing player it is always the same one.</summary>
    public GameworldInfo? FindGameworld()
    {
        if (!HasMoreAvailableGameworlds)
            return null;
        var found = availableGameworlds[currentAttemptGameworldIndex];
        if (IsRegistration)
            currentAttemptGameworldIndex++;
        return found;
    }

    /// <summary>Makes the last game world the next one again, because it has not refused the player.</summary>
    public void KeepLastGameworld() => currentAttemptGameworldIndex = Math.Max(currentAttemptGameworldIndex - 1, 0);

    private void OnSessionEvent(SessionEventCode eventCode, object? context)
    {
        if (eventCode == SessionEventCode.Connected)
            Request(Server, HandlerCode.OVERSEER_LOGIN_OR_REGISTER, BuildRequest(), HandleOverseerResponse);
        else if (eventCode == SessionEventCode.Disconnected)
            AnalyticsUtilTracker.LoginFlowOSError(nameof(LoginInterruptCode.OSDisconnect));
    }

    private OSLoginRequest BuildRequest()
    {
        LoginInfo = new SocialNetworkLoginInfo { snType = LoginManager.ExplicitLoginType };
        if (LoginManager.ExplicitLoginType == SocialNetworkType.VORHALE_LOGIN_ID)
        {
            LoginInfo.snId = lastIdNode.LastId.ToString(CultureInfo.InvariantCulture);
            LoginInfo.validationData =
                Encoding.UTF8.GetBytes(Storage.Instance.GetStringForKey(LoginConstants.LastValidationDataKey));
        }
        else
        {
            LoginInfo.snId = LoginManager.LoggedInUser?.Id ?? "";
            LoginInfo.validationData = Encoding.UTF8.GetBytes(LoginManager.LoggedInUser?.ValidationData ?? "");
        }
        return new OSLoginRequest
        {
            gameId = AppSettings.Instance.GameId,
            platformInfo = LoginMessagesBuilder.BuildPlatformInfo(),
            loginInfo = LoginInfo,
        };
    }

    private void HandleOverseerResponse(int handlerCode, object? message)
    {
        Server.UnubscribeFromSessionEvents(OnSessionEvent);
        LoginManager.OSLoginInProgress = false;
        Server.Disconnect();
        if (message is not OSLoginResponse response)
        {
            Fail(LoginInterruptCode.OSDisconnect);
            return;
        }
        RefreshGuest(response);
        switch (response.status)
        {
            case OSLoginStatus.LOGIN:
                GameworldLoginInfo = response.gameworldLoginInfo;
                availableGameworlds = response.gameworld == null ? [] : [response.gameworld];
                AnalyticsUtilTracker.LoginFlowOSLogin();
                Dispatch(LoginEvents.OSLogin);
                break;
            case OSLoginStatus.REGISTER:
                Register(response);
                break;
            case OSLoginStatus.GAMEWORLD_OFFLINE:
                LoginManager.HandleInterrupt(LoginInterruptCode.GWOffline);
                break;
            case OSLoginStatus.GAMEWORLD_MAINTENANCE:
                LoginManager.HandleInterrupt(LoginInterruptCode.GWMaintenance);
                break;
            case OSLoginStatus.GAMEWORLD_UNKNOWN:
                LoginManager.HandleInterrupt(LoginInterruptCode.GWUnknown);
                break;
            default:
                Fail(LoginInterruptCode.OSDisconnect);
                break;
        }
    }

    private void Register(OSLoginResponse response)
    {
        availableGameworlds = response.availableGameworlds;
        currentAttemptGameworldIndex = 0;
        GameworldLoginInfo = response.gameworldLoginInfo;
        if (LoginManager.ExplicitLoginType == SocialNetworkType.VORHALE_LOGIN_ID)
        {
            // The server no longer knows the stored login.
            LoginConstants.ForgetLogin();
            lastIdNode.Dispatch(LoginEvents.LastIdDontExist);
            return;
        }
        IsRegistration = true;
        AnalyticsUtilTracker.LoginFlowOSRegistration();
        Dispatch(LoginEvents.OSLogin);
    }

    /// <summary>
    /// Updates the guest identity after the server has assigned an id. The server expects the values stored on this device.
    /// </summary>
    private void RefreshGuest(OSLoginResponse response)
    {
        if (response.generatedGuestId == 0 || LoginManager.ExplicitLoginType != SocialNetworkType.GUEST || LoginInfo == null)
            return;
        LoginInfo.snId = GuestManager.GetGuestId();
        LoginInfo.validationData = Encoding.UTF8.GetBytes(GuestManager.GetGuestValidationData());
        (LoginManager.LoggedInUser as GuestUser)?.UpdateIdAndTPID(
            GuestManager.GetGuestId(), GuestManager.GetGuestValidationData());
    }

    private void Fail(LoginInterruptCode code)
    {
        LoginManager.OSLoginInProgress = false;
        AnalyticsUtilTracker.LoginFlowOSError(code.ToString());
        LoginManager.HandleInterrupt(code);
    }
}
