using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>
/// Logs the player in to a battle server. It closes open connections, opens both channels to the new server and sends the
/// login secret. Every attempt ends with <see cref="LoggedIntoBattleServer"/>, unless it is cancelled or replaced by another
/// one.
/// </summary>
public sealed class BattleServerLoginModel : BaseModel<BattleServerLoginModel>
{
    /// <summary>Its arguments are <see cref="LogginEventArg"/>.</summary>
    public static readonly EventType LoggedIntoBattleServer = EventManager.CreateEventType();

    private Attempt? attempt;

    /// <summary>The maximum time in seconds that a login to a battle server should take.</summary>
    public static double LoginTimeout => (Settings.ConnectTimeout + Settings.RequestTimeout) / 1000.0;

    private static SessionSettings Settings => ServerCommunicationSettings.Instance[ServerTypeZL.WizardBattleServer];

    public void Login(long userId, string battleId, BattleServerInfo battleServer)
    {
        attempt?.Stop();
        attempt = new Attempt(userId, battleId, battleServer, OnAnswer);
        CloseChannels();
    }

    /// <summary>Closes both channels to the battle server.</summary>
    public void Kill()
    {
        EngineLog.Warning("Killing Battle server");
        attempt?.Stop();
        attempt = null;
        CloseChannels();
    }

    /// <summary>
    /// The session must be closed last. An attempt reopens both channels as soon as it is notified that the session has
    /// ended.
    /// </summary>
    private static void CloseChannels()
    {
        UdpSession.Instance.Disconnect();
        SessionZl.BattleServer.Disconnect();
    }

    private void OnAnswer(BattleServerLoginResponse? answer)
    {
        var success = answer?.status == SimpleStatus.Success;
        Dispatch(LoggedIntoBattleServer, new LogginEventArg(success, answer?.battleFound));
        if (success)
            return;
        Kill();
        EngineLog.Error("Battle failed!");
    }

    public sealed class LogginEventArg(bool isSuccessful, BattleFoundBroadcast? broadcast) : EventArgs(Instance, false, true)
    {
        public bool IsSuccessful => isSuccessful;
        public BattleFoundBroadcast? Broadcast => broadcast;
    }

    /// <summary>
    /// Waits until the old session has ended, then connects and sends the login request. A lost connection or a timeout
    /// counts as a refusal.
    /// </summary>
    private sealed class Attempt
    {
        private readonly Session session = SessionZl.BattleServer;
        private readonly BattleServerLoginRequest request;
        private readonly BattleServerInfo server;
        private Action<BattleServerLoginResponse?>? onAnswer;
        private ITimerInfo? timeout;
        private bool isConnecting;

        public Attempt(long userId, string battleId, BattleServerInfo server, Action<BattleServerLoginResponse?> onAnswer)
        {
            request = new BattleServerLoginRequest { userId = userId, battleId = battleId };
            this.server = server;
            this.onAnswer = onAnswer;
            timeout = NTimer.Start(LoginTimeout, () => Finish(null));
            session.SubscribeForSessionEvents(OnSessionEvent);
        }

        public void Stop()
        {
            onAnswer = null;
            NTimer.TerminateAndClear(ref timeout);
            session.UnubscribeFromSessionEvents(OnSessionEvent);
        }

        private void OnSessionEvent(SessionEventCode eventCode, object? context)
        {
            switch (eventCode)
            {
                case SessionEventCode.Disconnected when !isConnecting:
                    Connect();
                    break;
                case SessionEventCode.Connected or SessionEventCode.SessionExpired when !isConnecting:
                    EngineLog.Error("Expected disconnect but got: " + eventCode);
                    break;
                case SessionEventCode.Connected when !session.UseSessionLayerLogic:
                // The session does not resend this request, so it must be sent again on each new connection.
                case SessionEventCode.ServerConnected when isConnecting:
                    ConnectDatagrams();
                    request.secret = LoginModel.Instance.Secret;
                    Handlers.BattleServerLogin.Ask(request, Finish);
                    break;
                case SessionEventCode.Disconnected or SessionEventCode.SessionExpired:
                    EngineLog.Error("Expected connect but got: " + eventCode);
                    Finish(null);
                    break;
            }
        }

        private void Connect()
        {
            isConnecting = true;
            UdpSession.Instance.ResetConnectionStats();
            session.Connect(server.address ?? "", server.port, Settings, new SerializationStrategyZL(), false);
        }

        /// <summary>
        /// Sends datagrams to the address that has answered the session. A host name can have several, and a datagram socket also
        /// connects to those without a server.
        /// </summary>
        private void ConnectDatagrams() =>
            UdpSession.Instance.Connect(session.Communicator.Address?.ToString() ?? server.address ?? "", server.udpPort);

        private void Finish(BattleServerLoginResponse? answer)
        {
            var tell = onAnswer;
            Stop();
            tell?.Invoke(answer);
        }
    }
}
