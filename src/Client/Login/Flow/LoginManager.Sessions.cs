using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

// The two sessions of a login, and what becomes of it when one of them is lost.
public sealed partial class LoginManager
{
    /// <summary>The flow has closed the session itself: until it connects again, that is no news.</summary>
    private bool disconnectingOS;
    private bool disconnectingGW;

    public Session OverseerSession { get; private set; } = Session.Instance[ServerType.Overseer];
    public Session GameworldSession { get; private set; } = Session.Instance[ServerType.Gameworld];

    /// <summary>A new player has been refused by one game world, and there is another.</summary>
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
            // The session would connect again by itself, but never repeat the request.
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
        if (Services.Network.Look() == NetworkReachability.NotReachable)
            return LoginInterruptCode.NoInternetConnection;
        return GWLoginInProgress ? LoginInterruptCode.GWDisconnect
            : OSLoginInProgress ? LoginInterruptCode.OSDisconnect
            : LoginInterruptCode.Other;
    }
}
