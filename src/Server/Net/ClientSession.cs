using System.Linq;
using System.Net;
using System.Threading;
using System.Threading.Tasks;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>
/// A client's session at one of the servers. If the client begins with a handshake, the session can be resumed on a new
/// connection: answers to repeated requests are sent again, and so are pushes that the client has not confirmed. Otherwise, the
/// session ends with its connection.
/// </summary>
/// <param name="address">The address of its first connection.</param>
internal sealed class ClientSession(FrameServer frames, IPAddress address)
{
    /// <summary>
    /// Clients confirm a push when it arrives, and show it a frame later. This is the longest time that a frame should take, in
    /// milliseconds.
    /// </summary>
    private const long TimeToShow = 1000;

    private readonly object gate = new();

    /// <summary>Makes sure that requests are answered in their order, also after a reconnect.</summary>
    private readonly SemaphoreSlim turn = new(1);

    private readonly Dictionary<int, byte[]?> answers = [];
    private readonly Queue<int> answered = new();
    private readonly List<(int Id, int Code, byte[] Frame)> unconfirmedPushes = [];

    /// <summary>The time of the last confirmation of a push, by its code.</summary>
    private readonly Dictionary<int, long> confirmations = [];

    /// <summary>The memory for answers and pushes that are stored for the client.</summary>
    private SharedByteLimit.Use Kept => field ??= Server.KeptFrames.Register(address, Close);

    private List<Action> afterAnswer = [];
    private List<byte[]>? heldPushes;
    private Action? ended;
    private Connection? connection;
    private volatile Absence? absence;
    private int lastForgotten = -1;
    private int lastPush;
    private int answerBytes;
    private int loggedErrors;
    private volatile bool hasEnded;

    public GameServer Server => frames.Server;
    public IPAddress Address => address;

    /// <summary>The player who has logged in, or 0.</summary>
    public long PlayerId { get; set; }

    /// <summary>The participant of the battle that was entered here.</summary>
    public BattleParticipant? Participant { get; set; }

    /// <summary>The id with which the client can resume the session, or null if it cannot.</summary>
    public byte[]? Id { get; private set; }

    /// <summary>Whether somebody has logged in.</summary>
    public bool IsLoggedIn { get; private set; }

    /// <summary>Null while the connection is interrupted.</summary>
    public ClientConnection? Caller => connection?.ClientConnection;

    /// <summary>Null while there is a connection.</summary>
    public Absence? Absence => absence;

    public bool IsConnected => connection is { IsClosed: false };

    /// <summary>If it is false, the client gets all important pushes, possibly after a reconnect.</summary>
    public bool HasEnded => hasEnded;

    /// <summary>
    /// Whether the client has received most of its data. Otherwise, pushes that are repeated regularly can wait.
    /// </summary>
    public bool HasRoom => connection is { HasRoom: true };

    /// <summary>Marks the session as logged in, so that it is not closed after a while.</summary>
    public void NoteLogin()
    {
        lock (gate)
        {
            IsLoggedIn = true;
            connection?.ClientConnection.NoteLogin();
        }
    }

    /// <summary>Adds an action that runs once, when the session ends.</summary>
    public void WhenEnded(Action action)
    {
        lock (gate)
        {
            if (!hasEnded)
            {
                ended += action;
                return;
            }
        }
        // The session has ended already. Run the action on another thread, because the caller may still be in the middle of the
        // work that it reverts.
        _ = Task.Run(action);
    }

    /// <summary>Delays pushes until the answer to the current request was sent.</summary>
    public void HoldPushes()
    {
        lock (gate)
            heldPushes ??= [];
    }

    /// <summary>Runs the action after the answer to the current request was sent.</summary>
    public void AfterAnswer(Action action)
    {
        lock (gate)
            afterAnswer.Add(action);
    }

    public void Push(int handlerCode, object message)
    {
        lock (gate)
        {
            var id = ++lastPush;
            var frame = ProtocolParser.Pack((byte)MessageType.Broadcast, id, handlerCode, frames.Codec.Serialize(message));
            if (unconfirmedPushes.Sum(push => push.Frame.Length) > Limits.BytesOfUnconfirmedPushes)
            {
                // Use another thread, because the actions at a session's end must not run under its lock.
                _ = Task.Run(Close);
                return;
            }
            if (Id != null && HandlerCode.RequiresAck(handlerCode))
            {
                unconfirmedPushes.Add((id, handlerCode, frame));
                Kept.Add(frame.Length);
            }
            if (heldPushes != null)
                heldPushes.Add(frame);
            else
                connection?.Send(frame);
        }
    }

    /// <summary>Whether the client has possibly not shown the last push with this code yet.</summary>
    public bool IsPushPending(int handlerCode)
    {
        lock (gate)
        {
            return unconfirmedPushes.Exists(push => push.Code == handlerCode)
                || confirmations.TryGetValue(handlerCode, out var time) && Server.Now - time < TimeToShow;
        }
    }

    /// <summary>Ends the session. Its connection closes after the remaining data was sent.</summary>
    public void Close()
    {
        bool isWaiting;
        lock (gate)
        {
            Id = null;
            isWaiting = connection == null;
            connection?.Close();
        }
        if (isWaiting)
            End();
    }

    /// <summary>Ends the session if its client has not reconnected since the beginning of this absence.</summary>
    internal void CloseUnlessBack(Absence known)
    {
        lock (gate)
        {
            if (absence != known)
                return;
            Id = null;
        }
        End();
    }

    /// <summary>Allows the client to resume the session with this id.</summary>
    internal void Begin(byte[] id) => Id = id;

    /// <summary>Uses the new connection from now on. Returns false if the session has ended and cannot be resumed.</summary>
    internal bool Attach(Connection made, Message? handshake)
    {
        lock (gate)
        {
            if (handshake != null && Id == null)
                return false;
            connection?.Abort();
            connection = made;
            absence = null;
            if (IsLoggedIn)
                made.ClientConnection.NoteLogin();
            if (handshake == null)
                return true;
            made.Send(ProtocolParser.Pack((byte)MessageType.Handshake, handshake.TransactionId, 0, Id));
            foreach (var push in unconfirmedPushes)
                made.Send(push.Frame);
            return true;
        }
    }

    /// <summary>Returns whether the session ends with this connection.</summary>
    internal bool Detach(Connection lost)
    {
        lock (gate)
        {
            if (connection != lost)
                return false;
            connection = null;
            absence = new Absence(this, Environment.TickCount64);
            return Id == null;
        }
    }

    internal void End()
    {
        lock (gate)
        {
            if (hasEnded)
                return;
            hasEnded = true;
            while (answered.Count > 0)
                ForgetOldest();
            unconfirmedPushes.Clear();
            Kept.Dispose();
        }
        ended?.Invoke();
        // The actions refer to the player's former session. Without this, the last session would keep all earlier ones in memory.
        ended = null;
    }

    /// <summary>Logs an error of the client, but only the first few.</summary>
    internal void LogClientError(string line)
    {
        if (++loggedErrors <= Limits.LoggedErrors)
            frames.Log($"{address}: {line}", address);
    }

    internal async Task Receive(Message message, Connection source)
    {
        switch (ProtocolParser.UnpackMessageType(message.MessageType))
        {
            case MessageType.Request:
                await turn.WaitAsync().ConfigureAwait(false);
                try
                {
                    await Execute(message, source).ConfigureAwait(false);
                }
                finally
                {
                    turn.Release();
                }
                break;
            case MessageType.PING when message.HandlerCode == 0:
                Send(ProtocolParser.Pack((byte)MessageType.PING, message.TransactionId, 1, null));
                break;
            case MessageType.Ack:
                Confirm(message);
                break;
            case MessageType.SessionKill:
                Close();
                break;
        }
    }

    private async Task Execute(Message message, Connection source)
    {
        if (IsRepeated(message, out var known))
        {
            if (Id == null)
                LogClientError($"duplicate request {message.HandlerCode} #{message.TransactionId} ignored");
            else if (known != null)
                SendAnswer(known, source);
            else
                CloseForForgottenAnswer(message);
            return;
        }
        var fault = frames.Server.FaultInjector?.Next(frames.Name, message.HandlerCode);
        if (Id != null)
            fault = fault?.WithoutLostMessages();
        if (fault != null && !fault.AllowsRequest(Abort))
            return;
        // Store the id now, because the client may repeat the request on a new connection before there is an answer.
        Remember(message.TransactionId);
        var payload = fault is { Kind: FaultKind.Refuse }
            ? fault.Refusal(frames.Codec)
            : await frames.Execute(this, message).ConfigureAwait(false);
        var frame = payload == null
            ? null
            : ProtocolParser.Pack((byte)MessageType.Response, message.TransactionId, message.HandlerCode, payload);
        if (Id != null && frame != null)
            StoreAnswer(message.TransactionId, frame);
        if (fault != null && !await fault.AllowsAnswer(Abort, frames.Server.Options.BattleTime).ConfigureAwait(false))
            frame = null;
        if (frame != null)
        {
            SendAnswer(frame, source);
            if (fault?.Kind == FaultKind.Repeat)
                SendAnswer(frame, source);
        }
        List<Action> actions;
        lock (gate)
        {
            heldPushes?.ForEach(Send);
            actions = afterAnswer;
            afterAnswer = [];
            heldPushes = null;
        }
        foreach (var action in actions)
            action();
    }

    /// <summary>
    /// The request was executed, but its answer is no longer stored. The client would wait for it forever. A closed session makes
    /// it log in again, which brings the player's current state.
    /// </summary>
    private void CloseForForgottenAnswer(Message message)
    {
        LogClientError(
            $"session closed: the answer to request {message.HandlerCode} #{message.TransactionId} is no longer stored");
        Close();
    }

    private bool IsRepeated(Message message, out byte[]? answer)
    {
        lock (gate)
            return answers.TryGetValue(message.TransactionId, out answer) || message.TransactionId <= lastForgotten;
    }

    private void Remember(int transactionId)
    {
        lock (gate)
        {
            answers[transactionId] = null;
            answered.Enqueue(transactionId);
            if (answered.Count > Limits.RememberedRequests)
                ForgetOldest();
        }
    }

    /// <summary>Allows the client to repeat a request that was not executed.</summary>
    internal void Forget(int transactionId)
    {
        lock (gate)
            answers.Remove(transactionId);
    }

    private void StoreAnswer(int transactionId, byte[] answer)
    {
        lock (gate)
        {
            if (!answers.ContainsKey(transactionId))
                return;
            answers[transactionId] = answer;
            answerBytes += answer.Length;
            Kept.Add(answer.Length);
            while (answerBytes > Limits.BytesOfRememberedAnswers && answered.Peek() != transactionId)
                ForgetOldest();
        }
    }

    private void ForgetOldest()
    {
        var forgotten = answered.Dequeue();
        answers.Remove(forgotten, out var answer);
        answerBytes -= answer?.Length ?? 0;
        Kept.Add(-(answer?.Length ?? 0));
        lastForgotten = Math.Max(lastForgotten, forgotten);
    }

    /// <summary>
    /// Sends an answer only on the connection on which the request arrived. After a reconnect, the client repeats all unanswered
    /// requests in order, and ignores answers in another order.
    /// </summary>
    private void SendAnswer(byte[] frame, Connection source)
    {
        lock (gate)
        {
            if (connection == source)
                source.Answer(frame);
        }
    }

    private void Confirm(Message received)
    {
        lock (gate)
        {
            var index = unconfirmedPushes.FindIndex(
                push => push.Id == received.TransactionId && push.Code == received.HandlerCode);
            if (index < 0)
                return;
            Kept.Add(-unconfirmedPushes[index].Frame.Length);
            unconfirmedPushes.RemoveAt(index);
            confirmations[received.HandlerCode] = Server.Now;
        }
    }

    private void Send(byte[] frame)
    {
        lock (gate)
            connection?.Send(frame);
    }

    private void Abort() => connection?.Abort();
}
