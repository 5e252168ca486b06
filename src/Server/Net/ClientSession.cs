using System.Linq;
using System.Net;
using System.Threading;
using System.Threading.Tasks;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>
/// A client at one of the servers. A plain one lives as long as its connection. One that began with a handshake outlives its
/// connections: requests that come again get their answer again, and pushes wait until they have been received.
/// </summary>
/// <param name="address">Where its first connection comes from.</param>
internal sealed class ClientSession(FrameServer frames, IPAddress address)
{
    private readonly object gate = new();

    /// <summary>Requests are answered in their order, also when the line has changed between them.</summary>
    private readonly SemaphoreSlim turn = new(1);

    private readonly Dictionary<int, byte[]?> answers = [];
    private readonly Queue<int> answered = new();
    private readonly List<(int Id, int Code, byte[] Frame)> unconfirmedPushes = [];

    /// <summary>The answers and pushes that the session keeps for its client.</summary>
    private SharedByteLimit.Use Kept => field ??= Server.KeptFrames.Register(address, Close);

    private List<Action> afterAnswer = [];
    private List<byte[]>? heldPushes;
    private Action? ended;
    private Connection? connection;
    private int lastForgotten = -1;
    private int lastPush;
    private int answerBytes;
    private int complaints;
    private volatile int attachments;
    private bool hasEnded;

    public GameServer Server => frames.Server;
    public IPAddress Address => address;

    /// <summary>Who has logged in here; 0 for nobody.</summary>
    public long PlayerId { get; set; }

    /// <summary>The side of a battle that was entered here.</summary>
    public BattleParticipant? Seat { get; set; }

    /// <summary>Set when the client asked for a session that outlives its connections.</summary>
    public byte[]? Id { get; private set; }

    /// <summary>Somebody has logged in here: this one may stay.</summary>
    public bool IsKnown { get; private set; }

    /// <summary>None while the line is down.</summary>
    public AddressQuota? AddressQuota => connection?.Caller.AddressQuota;
    public AddressShare? Share => connection?.Caller.Share;

    public bool IsConnected => connection is { IsClosed: false };

    /// <summary>What is pushed now and then anew can wait while the client has not taken the last.</summary>
    public bool HasRoom => connection is { HasRoom: true };

    /// <summary>Strangers have to go after a while. From now on the client is none.</summary>
    public void Welcome()
    {
        lock (gate)
        {
            IsKnown = true;
            connection?.Caller.Welcome();
        }
    }

    /// <summary>Runs once, when the session is over.</summary>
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
        // Not here and now: the caller may be in the middle of what this undoes.
        _ = Task.Run(action);
    }

    /// <summary>Pushes wait until the answer to the present request is on its way.</summary>
    public void HoldPushes()
    {
        lock (gate)
            heldPushes ??= [];
    }

    /// <summary>Runs once the answer to the present request is on its way.</summary>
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
                // Not here: what the end of a session brings about must not run under its lock.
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

    /// <summary>Ends the connection after what is on its way, and with it the session.</summary>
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

    /// <summary>From now on the session outlives its connections.</summary>
    internal void Begin(byte[] id) => Id = id;

    internal void Attach(Connection made, Message? handshake)
    {
        lock (gate)
        {
            connection?.Abort();
            connection = made;
            attachments++;
            if (IsKnown)
                made.Caller.Welcome();
            if (handshake == null)
                return;
            made.Send(ProtocolParser.Pack((byte)MessageType.Handshake, handshake.TransactionId, 0, Id));
            foreach (var push in unconfirmedPushes)
                made.Send(push.Frame);
        }
    }

    /// <summary>Returns whether the session is over with this connection.</summary>
    internal bool Detach(Connection lost)
    {
        lock (gate)
        {
            if (connection != lost)
                return false;
            connection = null;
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
    }

    /// <summary>Ends the session if its client doesn't come back.</summary>
    internal void CloseUnlessBack(CancellationToken patience)
    {
        var before = attachments;
        patience.Register(() =>
        {
            if (attachments == before && !IsConnected)
                Close();
        });
    }

    /// <summary>Logs what a client does wrong, but only the first few times.</summary>
    internal void Complain(string line)
    {
        if (++complaints <= Limits.LoggedMistakes)
            frames.Log(line);
    }

    internal async Task Receive(Message message, Connection line)
    {
        switch (ProtocolParser.UnpackMessageType(message.MessageType))
        {
            case MessageType.Request:
                await turn.WaitAsync().ConfigureAwait(false);
                try
                {
                    await Execute(message, line).ConfigureAwait(false);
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

    private async Task Execute(Message message, Connection line)
    {
        if (IsRepeated(message, out var known))
        {
            if (Id == null)
                Complain($"request {message.HandlerCode} #{message.TransactionId} came again and is not executed again");
            else if (known != null)
                SendAnswer(known, line);
            else
                CloseForForgottenAnswer(message);
            return;
        }
        var mishap = frames.Server.FaultInjector?.Next(frames.Name, message.HandlerCode);
        if (Id != null)
            mishap = mishap?.WithTheLine();
        if (mishap != null && !mishap.LetsIn(Abort))
            return;
        // Known from now on: the client may repeat it on a new connection before there is an answer.
        Remember(message.TransactionId);
        var payload = mishap is { Kind: FaultKind.Refuse }
            ? mishap.Refusal(frames.Codec)
            : await frames.Execute(this, message).ConfigureAwait(false);
        var frame = payload == null
            ? null
            : ProtocolParser.Pack((byte)MessageType.Response, message.TransactionId, message.HandlerCode, payload);
        if (Id != null && frame != null)
            Keep(message.TransactionId, frame);
        if (mishap != null && !await mishap.LetsOut(Abort, frames.Server.Options.BattleTime).ConfigureAwait(false))
            frame = null;
        if (frame != null)
        {
            SendAnswer(frame, line);
            if (mishap?.Kind == FaultKind.Repeat)
                SendAnswer(frame, line);
        }
        List<Action> actions;
        lock (gate)
        {
            heldPushes?.ForEach(Send);
            (actions, afterAnswer, heldPushes) = (afterAnswer, [], null);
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
        Complain(
            $"the answer to request {message.HandlerCode} #{message.TransactionId} is forgotten: the client must log in again");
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

    private void Keep(int transactionId, byte[] answer)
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
    /// Only where it was asked for. On a new line the client asks again for all that it lacks, from the oldest on, and takes no
    /// answer that comes after a later one's.
    /// </summary>
    private void SendAnswer(byte[] frame, Connection line)
    {
        lock (gate)
        {
            if (connection == line)
                line.Answer(frame);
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
        }
    }

    private void Send(byte[] frame)
    {
        lock (gate)
            connection?.Send(frame);
    }

    private void Abort() => connection?.Abort();
}
