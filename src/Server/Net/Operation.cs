using System.Linq;
using System.Reflection;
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

    /// <summary>Nothing is a refusal: an answer without bytes.</summary>
    public abstract object? Answer(object request, ClientSession client);

    /// <summary>The operations that a server offers, by their codes.</summary>
    public static Dictionary<int, Operation> Of(int serverType) => all.Where(operation => operation.OfferedBy == serverType)
        .ToDictionary(operation => operation.Code);

    private static readonly Operation[] all = Assembly.GetExecutingAssembly().GetTypes()
        .Where(type => !type.IsAbstract && type.IsSubclassOf(typeof(Operation)))
        .Select(type => (Operation)Activator.CreateInstance(type)!).ToArray();
}

internal abstract class Operation<TRequest, TAnswer>(int code, int serverType = ServerType.Gameworld) : Operation(code, serverType)
    where TRequest : class, IMessage, new()
    where TAnswer : class, IMessage
{
    protected Operation(HandlerDefinition<TRequest, TAnswer> definition) : this(definition.Code, definition.DefaultServerType)
    {
    }

    public sealed override Type RequestType => typeof(TRequest);

    public sealed override object? Answer(object request, ClientSession client) => Answer((TRequest)request, client);

    protected abstract TAnswer? Answer(TRequest request, ClientSession client);
}

/// <summary>An operation for players who are logged in; all others are refused. The player is locked meanwhile.</summary>
internal abstract class PlayerOperation<TRequest, TAnswer> : Operation<TRequest, TAnswer>
    where TRequest : class, IMessage, new()
    where TAnswer : class, IMessage
{
    protected PlayerOperation(int code, int serverType = ServerType.Gameworld) : base(code, serverType)
    {
    }

    protected PlayerOperation(HandlerDefinition<TRequest, TAnswer> definition) : base(definition)
    {
    }

    protected sealed override TAnswer? Answer(TRequest request, ClientSession client)
    {
        if (client.Player is not { } player)
            return null;
        lock (player)
            return Answer(request, player, client.Server);
    }

    protected abstract TAnswer? Answer(TRequest request, Player player, GameServer server);

    protected static SimpleResponse Success => new() { status = SimpleStatus.Success };
}
