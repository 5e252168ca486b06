using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server.Tests;

/// <summary>A player who is logged in to a <see cref="TestWorld"/>, with access to the server's data.</summary>
internal sealed class TestPlayer : IDisposable
{
    private static readonly Serializer codec = new();

    private readonly TestWorld world;

    /// <param name="canResume">Whether the session continues after a lost connection. The server then stores all pushes
    /// until a test confirms them.</param>
    public TestPlayer(TestWorld world, string name, string home = TestClient.Home, bool canResume = false)
    {
        this.world = world;
        Client = new TestClient(world.Server.WorldPort, home: home);
        if (canResume)
        {
            Client.Write(MessageType.Handshake, 0, 0);
            Client.Read();
        }
        Login = TestClient.StateIn(Client.Login(TestClient.Guest(name), true));
        Assert.True(Login.userInfo != null, $"{name} was not let in: {string.Join('\n', world.Log)}");
    }

    public TestClient Client { get; }
    public WizardLoginResponse Login { get; }
    public long Id => Login.userInfo!.userId;

    /// <summary>The player's stored state.</summary>
    public WizardLoginResponse State => Read(player => player.State);

    public Wallet Wallet => Read(player => player.Wallet);

    public void Dispose() => Client.Dispose();

    public T Ask<T>(int code, object request) where T
        : class => Client.Ask<T>(code, request) ?? throw new InvalidOperationException("No answer.");

    public TAnswer Ask<TRequest, TAnswer>(HandlerDefinition<TRequest, TAnswer> definition, TRequest? request = null)
        where TRequest : class, IMessage, new()
        where TAnswer : class, IMessage => Ask<TAnswer>(definition.Code, request ?? new TRequest());

    /// <summary>Returns the pushes with this code since the last call. All others are removed.</summary>
    public List<T> Pushed<T>(int code) =>
        [.. Client.TakePushes().Where(push => push.HandlerCode == code).Select(push => codec.Deserialize<T>(push.Payload))];

    public T Read<T>(Func<Player, T> look) => world.Server.World.Transact(transaction => look(transaction.Find(Id)!));

    public void Change(Action<Player> change) => world.Server.World.Transact(transaction => change(transaction.Find(Id)!));
}
