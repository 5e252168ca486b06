using System.Linq;
using System.Threading.Tasks;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>A request type and how it is answered. Operations are found by reflection, so no list has to name them.</summary>
internal abstract class Operation(int code, int serverType)
{
    public int Code => code;
    public int OfferedBy => serverType;
    public abstract Type RequestType { get; }

    /// <summary>Whether the client expects an answer.</summary>
    public virtual bool IsAnswered => true;

    /// <summary>Whether the request changes nothing that is stored.</summary>
    public virtual bool OnlyReads => false;

    /// <summary>Cheats are refused unless the operator allows them.</summary>
    public virtual bool IsCheat => false;

    /// <summary>Whether answering takes long. Such requests run in a background queue, so that others don't wait.</summary>
    public virtual bool IsSlow(object request) => false;

    /// <summary>
    /// A task for which the answer has to wait. Other requests from the same address are answered in the meantime.
    /// </summary>
    public virtual Task WhenReady(object request, ClientSession client) => Task.CompletedTask;

    /// <summary>Returns the answer, or null to refuse, which sends an empty answer.</summary>
    public abstract object? Answer(object request, ClientSession client);

    /// <summary>Returns the operations of a server by their codes.</summary>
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

    /// <summary>
    /// Runs the work in a transaction for the session's player. It is refused if the player is not logged in here any more.
    /// </summary>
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
