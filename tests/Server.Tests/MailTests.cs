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

    /// <summary>A client shows a feed a moment after it has confirmed it, and the reply can come between.</summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(2, 0)]
    public void Feed_is_only_repeated_if_the_client_may_not_have_shown_it(int secondsSinceConfirmation, int feeds)
    {
        using var world = new TestWorld();
        var ann = world.Join("ann", TestClient.Home, canResume: true);
        var feed = ann.Client.TakePushes().Single(push => push.HandlerCode == HandlerCode.MAILS_BROADCAST);
        ann.Client.Write(MessageType.Ack, feed.TransactionId, feed.HandlerCode);
        ann.Client.TakePushes();
        world.Pass(TimeSpan.FromSeconds(secondsSinceConfirmation));

        ann.Ask(Handlers.ForwardUserAction, new PostmanForwardUserActionRequest
        {
            messageId = ann.Read(MailFeed.ItemsOf)[0].id,
            action = Mail.ActionMarkAsRead,
        });
        world.Pass(TimeSpan.FromSeconds(1));

        Assert.Equal(feeds, ann.Pushed<StringMessage>(HandlerCode.MAILS_BROADCAST).Count);
    }

    private static Mail LatestSurvey(TestPlayer player)
    {
        var feed = player.Pushed<StringMessage>(HandlerCode.MAILS_BROADCAST)[^1];
        return JsonText.Read<List<Mail>>(feed.message!)!.Single(item => item.type == Mail.TypeQuestion);
    }
}
