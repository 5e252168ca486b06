using Gloamcraft.Protocol;

namespace Gloamcraft.Framework;

/// <summary>What a client does with the operations that <see cref="Handlers"/> lists.</summary>
public static class HandlerDefinitionExtensions
{
    /// <summary>
    /// A request that wants an answer. A refusal arrives as the empty one, whose status says so. If no answer comes, the
    /// connection counts as lost, and the player logs in again.
    /// </summary>
    public static void Ask<RequestType, ResponseType>(
        this HandlerDefinition<RequestType, ResponseType> definition, RequestType request, Action<ResponseType>? onAnswer = null)
        where RequestType : class, IMessage, new()
        where ResponseType : class, IMessage, new() =>
        definition.Send(request, answer => onAnswer?.Invoke(answer ?? new ResponseType()));

    /// <summary>News, for whose answer nobody waits.</summary>
    public static void Tell<RequestType, ResponseType>(
        this HandlerDefinition<RequestType, ResponseType> definition, RequestType request)
        where RequestType : class, IMessage, new()
        where ResponseType : class, IMessage =>
        Session.Instance[definition.RequireServer()].Send(definition.Code, request);

    /// <summary>What <see cref="Ask"/> is made of: here a refusal is no answer at all.</summary>
    public static void Send<RequestType, ResponseType>(
        this HandlerDefinition<RequestType, ResponseType> definition, RequestType request, Action<ResponseType?>? callback = null)
        where RequestType : class, IMessage, new()
        where ResponseType : class, IMessage =>
        definition.Send(request, callback, definition.RequireServer());

    public static void Send<RequestType, ResponseType>(
        this HandlerDefinition<RequestType, ResponseType> definition, RequestType request,
        Action<ResponseType?>? callback, int server)
        where RequestType : class, IMessage, new()
        where ResponseType : class, IMessage =>
        Session.Instance[server].Send(definition.Code, request, (_, answer) =>
        {
            var response = (ResponseType?)answer;
            callback?.Invoke(response);
        });

    public static void Subscribe<UnicastType>(this UnicastDefinition<UnicastType> definition, OnReceive callback)
        where UnicastType : class, IMessage =>
        Session.Instance[definition.RequireServer()].Subscribe(definition.Code, callback);

    public static void Unsubscribe<UnicastType>(this UnicastDefinition<UnicastType> definition, OnReceive callback)
        where UnicastType : class, IMessage =>
        Session.Instance[definition.RequireServer()].Unsubscribe(definition.Code, callback);

    /// <summary>Delivers the message to the subscribers as if it had arrived.</summary>
    public static void Simulate<UnicastType>(this UnicastDefinition<UnicastType> definition, UnicastType proto)
        where UnicastType : class, IMessage =>
        Session.Instance[definition.RequireServer()].SimulateResponse(definition.Code, MessageType.Broadcast, proto);
}
