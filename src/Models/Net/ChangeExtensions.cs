using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>Sends changes that the models make before the server answers.</summary>
public static class ChangeExtensions
{
    /// <summary>A message for refusals that have no message of their own.</summary>
    public const string FailureKey = "request_failed";

    /// <summary>
    /// Sends a request like <see cref="HandlerDefinitionExtensions.Ask"/>. If the server refuses it, the models no longer show
    /// the server's state, so the main screen logs in again.
    /// </summary>
    public static void Commit<RequestType, ResponseType>(
        this HandlerDefinition<RequestType, ResponseType> definition, RequestType request,
        Func<ResponseType, SimpleStatus> statusOf, Action<ResponseType> onAnswer)
        where RequestType : class, IMessage, new()
        where ResponseType : class, IMessage, new() => definition.Ask(request, answer =>
        {
            LoginModel.Instance.IsOutdated |= !statusOf(answer).IsSuccess();
            onAnswer(answer);
        });

    /// <summary>The same for requests whose answer contains only a status. The player is told about a refusal.</summary>
    public static void Commit<RequestType>(this HandlerDefinition<RequestType, SimpleResponse> definition, RequestType request)
        where RequestType : class, IMessage, new() => definition.Commit(request, answer => answer.status, ReportFailure);

    public static void ReportFailure(SimpleResponse answer)
    {
        if (!answer.IsSuccess())
            Toaster.ToastLocalized(FailureKey);
    }
}
