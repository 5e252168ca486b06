using System.Linq;
using System.Threading.Tasks;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>
/// One request and how it is answered. Each stands in a file of its own and is found by itself: nothing else has to name it.
/// </summary>
internal abstract class Operation(int code, int serverType)
{
    public int Code => code;
    public int OfferedBy => serverType;
    public abstract Type RequestType { get; }

    /// <summary>Some requests are only news.</summary>
    public virtual bool IsAnswered => true;

    /// <summary>Work that takes its time gets a thread of its own, so that nobody else waits for it.</summary>
    public virtual bool IsSlow(object request) => false;

    /// <summary>What the answer has to wait for. Other requests from the same address are answered meanwhile.</summary>
    public virtual Task WhenReady(object request, ClientSession client) => Task.CompletedTask;

    /// <summary>Nothing is a refusal: an answer without bytes.</summary>
    public abstract object? Answer(object request, ClientSession client);

    /// <summary>The operations that a server offers, by their codes.</summary>
    public static Dictionary<int, Operation> Of(int serverType) => All.Where(operation => operation.OfferedBy == serverType)
        .ToDictionary(operation => operation.Code);

    private static readonly Operation[] All = [.. FeatureDiscovery.OneOfEach<Operation>()];
}

internal abstract class Operation<TRequest, TAnswer>(int code, int serverType = ServerType.Gameworld)
    : Operation(code, serverType)
    where TRequest : class, IMessage, new()
    where TAnswer : class, IMessage
{
    protected Operation(HandlerDefinition<TRequest, TAnswer> definition) : this(definition.Code, definition.DefaultServerType)
    {
    }

    public sealed override Type RequestType => typeof(TRequest);

    public sealed override object? Answer(object request, ClientSession client) => Answer((TRequest)request, client);

    protected abstract TAnswer? Answer(TRequest request, ClientSession client);

    /// <summary>In a transaction of the session's player. Who is not logged in here, or not any more, is refused.</summary>
    protected static TAnswer? AsPlayer(ClientSession client, Func<Player, TAnswer?> work) => client.PlayerId == 0
        ? null
        : client.Server.World.Transact(transaction =>
        {
            var isPresent = client.Server.World.PresenceOf(client.PlayerId)?.Session == client;
            var answer = isPresent && transaction.Find(client.PlayerId) is { } player ? work(player) : null;
            if (answer == null)
                transaction.Refuse();
            return transaction.IsRefused && answer != transaction.Refusal ? null : answer;
        }, client);
}
