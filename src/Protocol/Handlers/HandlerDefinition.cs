namespace Gloamcraft.Protocol;

/// <summary>
/// An operation with the types of its messages. The client uses it to send requests and to subscribe, and the server uses it to
/// respond.
/// </summary>
public abstract class HandlerDefinitionBase(int code, int defaultServerType)
{
    public const int NoDefaultServer = -1;

    public int Code { get; } = code;

    /// <summary>The server that provides this operation.</summary>
    public int DefaultServerType { get; } = defaultServerType;

    /// <summary>Returns the default server, or throws an exception when there is none.</summary>
    public int RequireServer() => DefaultServerType != NoDefaultServer
        ? DefaultServerType
        : throw new InvalidOperationException($"Default server not set for handler {Code}");
}

/// <summary>A request and its response.</summary>
public sealed class HandlerDefinition<RequestType, ResponseType> : HandlerDefinitionBase
    where RequestType : class, IMessage, new()
    where ResponseType : class, IMessage
{
    public HandlerDefinition(int code, int defaultServerType, bool canBeLost = false) : base(code, defaultServerType)
    {
        HandlerCode.DefineCode(code, canBeLost);
        HandlerTypes.Register(code, typeof(RequestType), typeof(ResponseType));
    }

    public RequestType CreateRequest() => new();
}

/// <summary>A message that the server sends without a request.</summary>
public sealed class UnicastDefinition<UnicastType> : HandlerDefinitionBase
    where UnicastType : class, IMessage
{
    public UnicastDefinition(int code, int defaultServerType) : base(code, defaultServerType)
    {
        HandlerCode.DefineCode(code, false);
        HandlerTypes.Register(code, null, typeof(UnicastType));
    }
}
