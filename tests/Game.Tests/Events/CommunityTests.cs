using System.Linq;
using Gloamcraft.Client;
using Gloamcraft.Protocol;
using Gloamcraft.Server;

namespace Gloamcraft.Game.Tests;

public sealed class CommunityTests
{
    private static CommunityNewsModel News => CommunityNewsModel.Instance;
    private static HelpshiftModel Support => HelpshiftModel.Instance;

    private static List<NewsData> Tiles =>
        [.. SceneBehaviourProxy.FindObjectsOfType<CommunityNewsRenderer>().Where(tile => tile.Visible)
            .Select(tile => tile.Data).OfType<NewsData>()];

    [Fact]
    public void News_and_survey_work_and_a_long_feed_is_loaded_in_batches() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(new PlayOptions { Pictures = false });
        play.Until(() => News.NumOfUnreadMsgs == 4, "the news").Tap("Navigation/News").Wait(LiveEventModel.Instance.Title);
        Assert.Equal(0, News.NumOfUnreadMsgs);

        const string Answer = "What would make it better? More owls.";
        play.Tap("Marks/ItemRenderer003").Tap("Marks/ItemRenderer009").Tap("Answer/Field").Type(Answer).Tap("Survey/Submit");
        play.Tap("Thanks/Close").Gone("Survey").Settle();
        var reply = play.ChangeOnServer(player => MailFeed.ReplyTo(player, News.NPSQuestion!.Id));
        Assert.Equal((Mail.StatusCompleted, "9", Answer), (reply.Status, reply.Score, reply.Answer));

        Push(play, Posts(100, 19));
        foreach (var shown in (int[])[8, 16, 19])
        {
            Assert.Equal(shown, Tiles.Count);
            for (var pulls = 0; pulls < 12 && Tiles.Count == shown; pulls++)
                (shown == 8 ? play.Wheel("700,500", -1) : play.Drag(new Vector2(700, 760), new Vector2(700, 220))).Step(1);
        }

        Assert.Equal(118, Assert.Single(Tiles, tile => tile.IsCentered).News.Id);
        Push(play, Posts(200, 19));
        Assert.All(Tiles, tile => Assert.InRange(tile.News.Id, 200, 218));
    });

    [Fact]
    public void Videos_have_a_separate_section_until_all_were_watched() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(new PlayOptions { Pictures = false }).Wait("MainScreen/Battle");
        OptionalModulesSettingsZL.Instance!.CommunityTutorialLevelCutoff = 99;
        var feed = Posts(100, 3);
        feed[..2].ForEach(video =>
        {
            video.type = Mail.TypeVideo;
            video.tags = [Mail.TagTutorial];
        });
        Push(play, feed).Tap("Navigation/News").Wait("Videos/Post 101");
        Assert.Single(Tiles);

        News.MarkAsComplete(News.CommunityVideos![0]);
        Assert.Equal(1, News.NumOfCompleteTutorials);
        News.MarkAsComplete(News.CommunityVideos[1]);
        Assert.Null(News.CommunityVideos);
        Assert.Equal(3, News.CommunityNews.Count);
        play.Home().Tap("Navigation/News").Gone("Videos");
        Assert.Equal(3, Tiles.Count);
    });

    [Fact]
    public void Without_a_support_desk_the_player_is_told_so_and_cannot_write() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(
            new PlayOptions { Pictures = false, AtServer = options => options with { SupportKey = "" } });
        play.Tap("Navigation/News").Tap("Head/Help").Wait("This server has no support desk.*");
        Assert.False(play.Step(1).CanPress("HelpshiftPopup/Field"));
        Assert.DoesNotContain(SceneBehaviourProxy.FindObjectsOfType<NTextField>(), field => field.InFocus);
    });

    [Fact]
    public void Support_ticket_can_be_written_answered_and_rated_only_by_its_author() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(new PlayOptions { Pictures = false });
        play.Tap("Navigation/News").Tap("Head/Help").Wait("HelpshiftPopup/None").Tap("HelpshiftPopup/Field").Type("  ");
        Assert.False(play.CanPress("HelpshiftPopup/Send"));

        play.Expect("Expected status code 201").FaultInjector.Plan("web", SupportDesk.Step, FaultKind.Refuse);
        play.Type("My chest is stuck\n").Wait("The support desk cannot be reached.");
        play.FaultInjector.Plan("web", SupportDesk.Step, FaultKind.Delay);
        play.Tap("HelpshiftPopup/Send").Tap("HelpshiftPopup/Field").Type("Since noon\n").Wait("Your message has been stored*");
        Assert.Equal([1], play.Server.Database.Read("SELECT COUNT(*) FROM tickets", row => row.GetInt32(0)));
        Assert.True(play.CanPress("HelpshiftPopup/Send"));
        Assert.Equal(("My chest is stuck", false), (Support.Messages[0].Message, Support.Messages[0].IsReplyMessage));

        // Nobody has written the reply, so the player is not asked about it. This simulates a desk whose staff answers.
        Assert.False(play.Sees("HelpshiftPopup/Stars"));
        play.Server.Database.Execute("DELETE FROM ticketEntries WHERE source = 6");
        Support.CheckForMessages();
        play.Tap("Stars/ItemRenderer003").Tap("Stars/ItemRenderer001").Tap("HelpshiftPopup/Close");
        play.Until(() => !FreshDesk.Instance.ShouldPostRating(), "the rating");
        Assert.Equal(
            ["-102"], play.Server.Database.Read("SELECT body FROM ticketEntries WHERE source = 6", row => row.GetString(0)));

        play.Expect("The answer is malformed").FaultInjector.Plan("web", SupportDesk.Step, FaultKind.Refuse);
        play.Sleep(1).Wait("MainScreen/Battle").Step(1);
        Assert.False(play.Sees("The support desk cannot be reached."));
        var before = Support.Messages;
        play.Sleep(1).Until(() => Support.Messages != before && Support.MessagesFetched, "the ticket after a new login");
        Assert.Equal([false, true], Support.Messages.Select(message => message.IsReplyMessage));

        // The last ticket is closed, so this message opens another one. The chat must still show the first message.
        Support.Send("Since noon");
        play.Until(() => !Support.IsSending, "the second ticket");
        Support.CheckForMessages();
        play.Until(() => Support.Messages.Count == 4, "both messages with their replies");

        var first = UserModel.Instance.UserId;
        play.Wait("MainScreen/Battle");
        play.Server.Database.Execute("DELETE FROM identities");
        NavigationZL.Instance.Logout(deleteStorageKey: true, deleteKeychain: true);
        play.Until(() => LoginModel.Instance.IsLoggedIn && UserModel.Instance.UserId != first, "another player");
        play.Tap("Navigation/News").Tap("Head/Help").Wait("HelpshiftPopup/None");

        // A message that could not be sent is put back into the field, before the text that was typed in the meantime.
        play.FaultInjector.Plan("web", SupportDesk.Step, FaultKind.Delay);
        play.Tap("HelpshiftPopup/Field").Type("My chest\n").Tap("HelpshiftPopup/Field").Type("is stuck");
        FreshDesk.Instance.Dispatch(FreshDesk.ActionFailed);
        play.Wait("My chest is stuck");
    });

    [Fact]
    public void Support_message_that_fails_after_the_chat_was_closed_is_kept() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(new PlayOptions { Pictures = false });
        play.Tap("Navigation/News").Tap("Head/Help").Wait("HelpshiftPopup/None").Tap("HelpshiftPopup/Field");
        var slow = new Fault(FaultKind.Delay) { Time = TimeSpan.FromMinutes(1) };
        play.FaultInjector.Plan(new("web", SupportDesk.Step), slow);

        play.Type("My chest is stuck\n").Tap("HelpshiftPopup/Close").Gone("HelpshiftPopup");
        FreshDesk.Instance.Dispatch(FreshDesk.ActionFailed);
        play.Tap("Head/Help").Wait("HelpshiftPopup/Send").Step(1);

        Assert.Equal("My chest is stuck", play.Read("HelpshiftPopup/Field"));
    });

    private static List<Mail> Posts(int firstId, int count) => [.. Enumerable.Range(firstId, count).Select(id => new Mail
    {
        id = id, type = Mail.TypeMessage, channels = [Mail.ChannelCommunityNews], titleText = $"Post {id}",
        status = Mail.StatusNew,
    })];

    private static Play Push(Play play, List<Mail> feed)
    {
        play.Server.World.Transact(transaction => transaction.Find(UserModel.Instance.UserId)!
            .Push(HandlerCode.MAILS_BROADCAST, new StringMessage { message = JsonText.Write(feed) }));
        return play.Settle().Step(0.5);
    }
}
