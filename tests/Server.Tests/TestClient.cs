using System.Net;
using System.Net.Sockets;
using System.Text;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server.Tests;

/// <summary>A client on a real socket that does exactly what a test says.</summary>
internal sealed class TestClient : IDisposable
{
    public const string Home = "127.0.0.1";

    private static readonly Serializer worldCodec = new();

    private readonly MessageCodec codec;
    private readonly Socket socket =
        new(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp) { ReceiveTimeout = Hang.Limit, NoDelay = true };
    private readonly ProtocolParser parser = new();
    private readonly byte[] buffer = new byte[65536];
    private readonly Queue<Message> pushes = new();
    private int transaction;

    /// <param name="home">The client's address. All of 127.0.0.0/8 is this machine, and the server limits each address
    /// separately.</param>
    /// <param name="readsLittle">Whether the operating system's receive buffer is tiny, so that answers wait at the
    /// server.</param>
    public TestClient(int port, MessageCodec? codec = null, string home = Home, bool readsLittle = false)
    {
        this.codec = codec ?? worldCodec;
        if (readsLittle)
            socket.ReceiveBufferSize = 1;
        socket.Bind(new IPEndPoint(IPAddress.Parse(home), 0));
        socket.Connect(IPAddress.Loopback, port);
    }

    public void Dispose() => socket.Dispose();

    public void Write(MessageType type, int transactionId, int code, byte[]? payload = null) =>
        socket.Send(ProtocolParser.Pack((byte)type, transactionId, code, payload));

    public void WriteBytes(byte[] bytes) => socket.Send(bytes);

    public void EndWriting() => socket.Shutdown(SocketShutdown.Send);

    /// <summary>Returns the next frame, or null if the server has closed the connection.</summary>
    public Message? Read()
    {
        while (true)
        {
            if (parser.Unpack() is { } message)
                return message;
            int count;
            try
            {
                count = socket.Receive(buffer);
            }
            catch (SocketException error) when (error.SocketErrorCode != SocketError.TimedOut)
            {
                return null;
            }
            if (count == 0)
                return null;
            parser.AppendBytes(buffer.AsSpan(0, count));
        }
    }

    /// <summary>Sends a request and waits for its answer. Pushes before it are stored.</summary>
    public T? Ask<T>(int code, object request) where T : class => WaitForAnswer<T>(Send(code, request));

    /// <summary>Sends a request and returns its id.</summary>
    public int Send(int code, object request)
    {
        Write(MessageType.Request, transaction, code, codec.Serialize(request));
        return transaction++;
    }

    /// <summary>Waits for the answer to the request. Pushes before it are stored.</summary>
    public T? WaitForAnswer<T>(int id) where T : class
    {
        while (Read() is { } message)
        {
            if (message.MessageType == (byte)MessageType.Broadcast)
                pushes.Enqueue(message);
            else if (message.TransactionId == id)
                return codec.Deserialize<T>(message.Payload);
        }
        return null;
    }

    public T WaitFor<T>(int code) where T : class
    {
        while (true)
        {
            var push = pushes.Count > 0
                ? pushes.Dequeue()
                : Read() ?? throw new InvalidOperationException("The server has hung up.");
            if (push.MessageType == (byte)MessageType.Broadcast && push.HandlerCode == code)
                return codec.Deserialize<T>(push.Payload);
        }
    }

    /// <summary>Returns all pushes that the server has sent since the last call.</summary>
    public List<Message> TakePushes()
    {
        Ask<GetServerTimeResponse>(HandlerCode.GET_SERVER_TIME, new GetServerTimeRequest());
        return TakeArrivedPushes();
    }

    /// <summary>Returns the stored pushes, which arrived before the last answer.</summary>
    public List<Message> TakeArrivedPushes()
    {
        var taken = new List<Message>(pushes);
        pushes.Clear();
        return taken;
    }

    public static SocialNetworkLoginInfo Guest(string name, string proof = "proof") =>
        new() { snType = SocialNetworkType.GUEST, snId = name, validationData = Encoding.UTF8.GetBytes(proof) };

    public GWLoginResponse? Login(
        SocialNetworkLoginInfo identity, bool force = false, string device = "") => Ask<GWLoginResponse>(
        HandlerCode.GAMEWORLD_LOGIN_OR_REGISTER,
        new GWLoginRequest
        {
            loginInfo = identity,
            forceLogin = force,
            languageCode = "en",
            deviceInfo = new Protocol.DeviceInfo { deviceId = device },
            customPayload = codec.Serialize(new WizardLoginRequest { username = identity.snId }),
        });

    public static WizardLoginResponse StateIn(GWLoginResponse? response) =>
        worldCodec.Deserialize<WizardLoginResponse>(response!.customPayload);
}
