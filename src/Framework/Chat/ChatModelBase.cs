using Gloamcraft.Protocol;

namespace Gloamcraft.Framework;

/// <summary>
/// A connection to one room of the chat server. It logs in, sends messages, and separates incoming data into presence and
/// messages. It reconnects by itself until it is cleared, and each login loads the whole history again. Messages that the player
/// writes while it is disconnected are sent after the next login.
/// </summary>
public abstract class ChatModelBase<T> : BaseModel<T>
    where T : class
{
    public const int DefaultMaximumMessageLength = 100;
    public const double DefaultReconnectInterval = 5;

    private const double ShortestReconnectInterval = 1;

    public static readonly EventType ChatServerConnectionEstablishedEvent = EventManager.CreateEventType();

    /// <summary>Raised when an established connection is lost or the login on it has failed.</summary>
    public static readonly EventType ChatServerConnectionErrorEvent = EventManager.CreateEventType();

    private Access? access;

    /// <summary>Null until the room was entered for the first time.</summary>
    private UnconfirmedMessages? unconfirmedMessages;
    private ITimerInfo? reconnectTimer;
    private bool isConnected;
    private bool isLoggedIn;

    public Session ChatServerSession => Session.Instance[ServerType.Chat];

    /// <summary>True while the player is logged in to the room, so that messages are delivered.</summary>
    public bool IsInRoom => isLoggedIn;

    public int MaximumMessageLength { get; set => field = value > 0 ? value : field; } = DefaultMaximumMessageLength;

    /// <summary>In seconds.</summary>
    public double ReconnectInterval { get; set => field = value >= 0 ? value : field; } = DefaultReconnectInterval;

    /// <summary>The device's time minus the chat server's time, in milliseconds.</summary>
    public long ServerTimeDelta { get; set; }

    public void LoginToChatServer(
        string? url, int port, string? alias, string? user, string? pass, string? room, ChatClientInfo clientInfo)
    {
        if (port < 1 || string.IsNullOrEmpty(url) || string.IsNullOrEmpty(user) || string.IsNullOrEmpty(pass)
            || string.IsNullOrEmpty(room))
        {
            NLog.FatalError($"Wrong chat server arguments (Params: URL = {url}; Port = {port}; Alias = {alias}; "
                + $"Username = {user}; Password = ***; Room = {room})");
            return;
        }
        if (ChatServerSession.IsConnected || access != null)
        {
            NLog.FatalError("Tried loging to chat even though already logged.");
            return;
        }
        access = new Access(url, port, new ChatLoginRequest
        {
            userId = user,
            alias = alias,
            pass = pass,
            roomId = room,
            chatNodeAddress = $"{url}:{port}",
            clientInfo = clientInfo,
        });
        ChatServerSession.Subscribe(HandlerCodeChat.NEW_MESSAGE_BROADCAST, OnBroadcast);
        ChatServerSession.SubscribeForSessionEvents(OnSessionEvent);
        Connect();
    }

    /// <summary>
    /// Returns whether the message can be sent. The server sends it back to its author as it does to everybody else.
    /// </summary>
    public bool SendMessage(string? text)
    {
        text = (text ?? "").Trim().Shorten(MaximumMessageLength);
        if (!VisibleText.IsVisible(text) || unconfirmedMessages == null)
            return false;
        var line = new ChatMessage { msg = text };
        unconfirmedMessages.Add(line);
        if (isLoggedIn)
            Send(line);
        return true;
    }

    public override void Clear()
    {
        base.Clear();
        access = null;
        unconfirmedMessages = null;
        isConnected = isLoggedIn = false;
        MaximumMessageLength = DefaultMaximumMessageLength;
        ReconnectInterval = DefaultReconnectInterval;
        NTimer.TerminateAndClear(ref reconnectTimer);
        ChatServerSession.UnubscribeFromSessionEvents(OnSessionEvent);
        ChatServerSession.Disconnect();
    }

    protected virtual void OnChatServerLogin(ChatHistory history) => isLoggedIn = true;

    protected virtual void OnConnectionError() => isLoggedIn = false;

    protected abstract void OnMessageRefused(string text);

    protected abstract void OnNewMessageReceived(ChatMessage message);

    protected abstract void OnFriendOnlineStatusChanged(string? userId, DefaultChatTypes messageType);

    private void Connect()
    {
        NTimer.TerminateAndClear(ref reconnectTimer);
        // No new message may be handled before the history.
        ChatServerSession.PostponeBroadcasts = true;
        var settings = ServerCommunicationSettings.Instance[ServerType.Chat];
        ChatServerSession.Connect(access!.Url, access.Port, settings, new ChatSerializationStrategy(), useNagle: true);
    }

    private void OnSessionEvent(SessionEventCode eventCode, object? context)
    {
        if (eventCode == SessionEventCode.Connected && !isConnected && ChatServerSession.IsConnected)
            LogIn();
        else if (eventCode == SessionEventCode.Disconnected)
            OnDisconnected();
    }

    private void LogIn()
    {
        var asking = access!;
        isConnected = true;
        NTimer.TerminateAndClear(ref reconnectTimer);
        Dispatch(ChatServerConnectionEstablishedEvent);
        ChatServerSession.Send(HandlerCodeChat.CHAT_LOGIN, asking.Login, (_, answer) =>
        {
            // The response may still wait in the main thread's queue after the player has left the room.
            if (access == asking && answer is ChatLoginResponse { history: not null } response)
                OnLoginAnswered(response);
        });
    }

    private void OnLoginAnswered(ChatLoginResponse response)
    {
        MaximumMessageLength = response.settings?.maxMsgLengthChars ?? 0;
        if (response.settings is { reconnectIntervalMillis: > 0 } settings)
            ReconnectInterval = settings.reconnectIntervalMillis / 1000f;
        if (response.serverTime != 0)
            ServerTimeDelta = TimeUtils.ToEpochTimestamp(NTime.UtcNow) - response.serverTime;
        unconfirmedMessages ??= new UnconfirmedMessages(access!.Login.userId);
        Array.ForEach(unconfirmedMessages.ApplyHistory(response.history!), Send);
        try
        {
            OnChatServerLogin(response.history!);
        }
        finally
        {
            ChatServerSession.PostponeBroadcasts = false;
        }
    }

    private void Send(ChatMessage line)
    {
        var lines = unconfirmedMessages!;
        ChatServerSession.Send(HandlerCodeChat.SEND_MESSAGE,
            new SendMessageRequest { msg = line, roomId = access!.Login.roomId }, (_, _) =>
            {
                // The server sends an accepted message to everybody before it answers.
                if (lines.Remove(line))
                    OnMessageRefused(line.msg!);
            });
    }

    private void OnDisconnected()
    {
        NTimer.TerminateAndClear(ref reconnectTimer);
        reconnectTimer = NTimer.Start(Math.Max(ShortestReconnectInterval, ReconnectInterval), Connect);
        if (!isConnected)
            return;
        isConnected = false;
        OnConnectionError();
        Dispatch(ChatServerConnectionErrorEvent);
    }

    private void OnBroadcast(int handlerCode, object? broadcast)
    {
        if (!isLoggedIn || broadcast is not NewMessageBroadcast { msg: { } message })
            return;
        var type = (DefaultChatTypes)message.type;
        if (type is DefaultChatTypes.Online or DefaultChatTypes.Away or DefaultChatTypes.Offline)
        {
            OnFriendOnlineStatusChanged(message.senderId, type);
            return;
        }
        unconfirmedMessages!.Confirm(message);
        OnNewMessageReceived(message);
    }

    private sealed class Access(string url, int port, ChatLoginRequest login)
    {
        public string Url => url;
        public int Port => port;
        public ChatLoginRequest Login => login;
    }
}
