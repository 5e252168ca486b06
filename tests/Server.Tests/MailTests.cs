using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server.Tests;

public sealed class MailTests
{
    [Fact]
    public void Answered_survey_is_completed_in_the_next_feed()
    {
        using var world = new TestWorld();
        using var ann = world.Join("ann");
        ann.Change(player =>
        {
            player.Info.level = 10;
            player.Transaction.Raise(new LanguageChosen(player));
        });
        var survey = LatestSurvey(ann);

        ann.Ask(Handlers.ForwardUserAction, new PostmanForwardUserActionRequest
        {
            messageId = survey.id,
            action = Mail.ActionMarkAsComplete,
            body = JsonText.Write(new PostmanRequestBody { score = "2" }),
        });

        survey = LatestSurvey(ann);
        Assert.Equal((Mail.StatusCompleted, "2"), (survey.status, survey.score));
    }

    private static Mail LatestSurvey(TestPlayer player)
    {
        var feed = player.Pushed<StringMessage>(HandlerCode.MAILS_BROADCAST)[^1];
        return JsonText.Read<List<Mail>>(feed.message!)!.Single(item => item.type == Mail.TypeQuestion);
    }
}
