using Gloamcraft.Protocol;

namespace Gloamcraft.Framework;

/// <summary>Sends requests to the operations that are listed in <see cref="Protocol.Handlers"/>.</summary>
public static class HandlerDefinitionExtensions
{
    /// <summary>
    /// Sends a request and passes the response to the callback. If the server refuses, the callback gets an empty response whose
    /// status says so. If no response comes, the connection counts as lost and the player must log in again.
    /// </summary>
    public static void Ask<RequestType, ResponseType>(
        this HandlerDefinition<RequestType, ResponseType> definition, RequestType request, Action<ResponseType>? onAnswer = null)
        where RequestType : class, IMessage, new()
        where ResponseType : class, IMessage, new() =>
        definition.Send(request, answer => onAnswer?.Invoke(answer ?? new ResponseType()));

    /// <summary>Sends a message to which no response is needed.</summary>
    public static void Tell<RequestType, ResponseType>(
        this HandlerDefinition<RequestType, ResponseType> definition, RequestType request)
        where RequestType : class, IMessage, new()
        where ResponseType : class, IMessage =>
        Session.Instance[definition.RequireServer()].Send(definition.Code, request);

    /// <summary>Sends a request like <see cref="Ask"/>, but the callback gets null when the server refuses.</summary>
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

    /// <summary>Passes the message to the subscribers as if the server had sent it.</summary>
    public static void Simulate<UnicastType>(this UnicastDefinition<UnicastType> definition, UnicastType proto)
        where UnicastType : class, IMessage =>
        Session.Instance[definition.RequireServer()].SimulateResponse(definition.Code, MessageType.Broadcast, proto);
}
