using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>Sends changes that the models make before the server answers.</summary>
public static class ChangeExtensions
{
    /// <summary>A message for refusals that have no message of their own.</summary>
    public const string FailureKey = "request_failed";

    /// <summary>The number of changes that were sent with each code.</summary>
    private static readonly Dictionary<int, int> Sent = [];

    /// <summary>
    /// Sends a change that the client already shows. If the server refuses it, <paramref name="putBack"/> must restore the former
    /// state. If it is null, or if a later change of this kind was sent in the meantime, the main screen logs in again instead.
    /// </summary>
    /// <param name="onAnswer">
    /// Called last. It has to tell the player about a refusal, unless the game has sent the change by itself. If it is null, a
    /// general message is shown.
    /// </param>
    public static void Commit<RequestType, ResponseType>(
        this HandlerDefinition<RequestType, ResponseType> definition, RequestType request, Action? putBack,
        Action<ResponseType>? onAnswer = null)
        where RequestType : class, IMessage, new()
        where ResponseType : class, IStatusAnswer, new()
    {
        var number = Sent[definition.Code] = Sent.GetValueOrDefault(definition.Code) + 1;
        definition.Ask(request, answer =>
        {
            if (!answer.IsSuccess() && putBack != null && Sent[definition.Code] == number)
                putBack();
            else if (!answer.IsSuccess())
                LoginModel.Instance.IsOutdated = true;

            if (onAnswer != null)
                onAnswer(answer);
            else
                ReportFailure(answer);
        });
    }

    public static void ReportFailure(IStatusAnswer answer)
    {
        if (!answer.IsSuccess())
            Toaster.ToastLocalized(FailureKey);
    }
}
