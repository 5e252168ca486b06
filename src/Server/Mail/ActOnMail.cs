using System.Globalization;
using System.Text.Json;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>
/// Stores that an item was read or completed, and the answers to its question. The client does not wait for the result.
/// </summary>
internal sealed class ActOnMail()
    : PlayerOperation<PostmanForwardUserActionRequest, StringMessage>(Handlers.ForwardUserAction)
{
    protected override StringMessage? Answer(PostmanForwardUserActionRequest request, Player player, Transaction transaction)
    {
        if (MailFeed.ItemsOf(player).Find(item => item.id == request.messageId) is not { } item)
            return null;
        var reply = MailFeed.ReplyTo(player, item.id);
        if (request.action == Mail.ActionMarkAsComplete)
            reply.Status = Mail.StatusCompleted;
        else if (request.action == Mail.ActionMarkAsRead && reply.Status == Mail.StatusNew)
            reply.Status = Mail.StatusRead;
        if (item.type == Mail.TypeQuestion && Read(request.body) is { } said)
        {
            if (int.TryParse(said.score, CultureInfo.InvariantCulture, out var score) && score >= item.scaleFrom
                && score <= item.scaleTo)
            {
                reply.Score = score.ToString(CultureInfo.InvariantCulture);
            }
            if (said.openEndedAnswer is { Length: > 0 } words)
                reply.Answer = words.Shorten(Limits.CharactersOfMailAnswer);
        }
        MailFeed.NoteReply(player);
        return new StringMessage();
    }

    private static PostmanRequestBody? Read(string body)
    {
        try
        {
            return body.Length == 0 ? null : JsonText.Read<PostmanRequestBody>(body);
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
