using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

// Manages the two sessions of a login and handles the loss of either.
public sealed partial class LoginManager
{
    /// <summary>
    /// True while the login process itself has closed the session. The event about the lost connection is then ignored.
    /// </summary>
    private bool disconnectingOS;
    private bool disconnectingGW;

    public Session OverseerSession { get; private set; } = Session.Instance[ServerType.Overseer];
    public Session GameworldSession { get; private set; } = Session.Instance[ServerType.Gameworld];

    /// <summary>True if a new player was refused by one game world and there is another one.</summary>
    public bool CanTryNextGameworld =>
        !HandlingInterruptInProgress && gwLoginNode.GWLoginModel == null
        && osLoginNode is { IsRegistration: true, HasMoreAvailableGameworlds: true };

    public void ExpectOverseer() => disconnectingOS = false;

    public void ExpectGameworld() => disconnectingGW = false;

    public void DisconnectGameworld()
    {
        disconnectingGW = true;
        GameworldSession.Disconnect();
    }

    private void TakeSessions()
    {
        ReleaseSessions();
        OverseerSession = Session.Instance[ServerType.Overseer];
        GameworldSession = Session.Instance[ServerType.Gameworld];
        OverseerSession.SubscribeForSessionEvents(OnOverseerEvent);
        GameworldSession.SubscribeForSessionEvents(OnGameworldEvent);
        disconnectingOS = disconnectingGW = true;
        OverseerSession.Disconnect();
        GameworldSession.Disconnect();
    }

    private void ReleaseSessions()
    {
        OverseerSession.UnubscribeFromSessionEvents(OnOverseerEvent);
        GameworldSession.UnubscribeFromSessionEvents(OnGameworldEvent);
        disconnectingOS = disconnectingGW = false;
    }

    private void OnOverseerEvent(SessionEventCode eventCode, object? context)
    {
        if (eventCode == SessionEventCode.ServerDisconnected && OSLoginInProgress)
            // The session would reconnect by itself but would not send the request again.
            OverseerSession.Disconnect();
        else if (!disconnectingOS)
            Interrupt(CheckSessionError(eventCode, true));
    }

    private void OnGameworldEvent(SessionEventCode eventCode, object? context)
    {
        if (eventCode == SessionEventCode.ServerDisconnected && GWLoginInProgress)
            GameworldSession.Disconnect();
        if (eventCode != SessionEventCode.Disconnected)
            return;
        if (disconnectingGW)
            gwLoginNode.OnExpectedDisconnect();
        else if (CanTryNextGameworld)
            gwLoginNode.LoginToGameworld();
        else
            Interrupt(CheckSessionError(eventCode, false));
    }

    private void Interrupt(LoginInterruptCode code)
    {
        if (code != LoginInterruptCode.None)
            HandleInterrupt(code);
    }

    private LoginInterruptCode CheckSessionError(SessionEventCode eventCode, bool isOverseer)
    {
        if (eventCode != SessionEventCode.Disconnected || HandlingInterruptInProgress || isOverseer && !OSLoginInProgress)
            return LoginInterruptCode.None;
        if (!ServerAddresses.IsServerInside && Services.Network.Look() == NetworkReachability.NotReachable)
            return LoginInterruptCode.NoInternetConnection;
        return GWLoginInProgress ? LoginInterruptCode.GWDisconnect
            : OSLoginInProgress ? LoginInterruptCode.OSDisconnect
            : LoginInterruptCode.Other;
    }
}
