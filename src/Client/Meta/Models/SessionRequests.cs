using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

public static class SessionRequests
{
    /// <summary>An answer of another kind arrives as the empty one, which is a refusal.</summary>
    public static void Ask<TResponse>(this Session session, int handlerCode, IMessage request, Action<TResponse> onAnswer)
        where TResponse : class, IMessage, new() =>
        session.Send(handlerCode, request, (_, answer) => onAnswer(answer as TResponse ?? new TResponse()));

    public static void Ask<TRequest, TResponse>(
        this HandlerDefinition<TRequest, TResponse> definition, TRequest request, Action<TResponse> onAnswer)
        where TRequest : class, IMessage, new()
        where TResponse : class, IMessage, new() =>
        Session.Instance[definition.RequireServer()].Ask(definition.Code, request, onAnswer);
}
