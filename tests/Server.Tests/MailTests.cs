using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server.Tests;

public sealed class MailTests
{
    /// <summary>Otherwise, the client would show the item as unread again when the earlier feed arrives.</summary>
    [Theory]
    [InlineData(Mail.ActionMarkAsRead, Mail.StatusRead)]
    [InlineData(Mail.ActionMarkAsComplete, Mail.StatusCompleted)]
    public void Reply_that_crosses_a_feed_is_followed_by_another_feed(string action, string status)
    {
        using var world = new TestWorld();
        var ann = world.Join("ann", TestClient.Home, canResume: true);
        ann.Change(player =>
        {
            player.Info.level = 10;
            player.Transaction.Raise(new LanguageChosen(player));
        });
        var survey = LatestSurvey(ann);

        ann.Ask(Handlers.ForwardUserAction, new PostmanForwardUserActionRequest
        {
            messageId = survey.id,
            action = action,
            body = JsonText.Write(new PostmanRequestBody { score = "2" }),
        });
        world.Pass(TimeSpan.FromSeconds(1));

        survey = LatestSurvey(ann);
        Assert.Equal((status, "2"), (survey.status, survey.score));
    }

    private static Mail LatestSurvey(TestPlayer player)
    {
        var feed = player.Pushed<StringMessage>(HandlerCode.MAILS_BROADCAST)[^1];
        return JsonText.Read<List<Mail>>(feed.message!)!.Single(item => item.type == Mail.TypeQuestion);
    }
}
