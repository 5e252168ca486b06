/*
 * Checks MailsModel against a scripted server, from the pushed JSON to the messages sent back when
 * a mail is read or completed. The constructor connects the shared gameworld session, initializes
 * the model and pushes the mails, so each test starts with a filled inbox. Push speaks for the
 * server and Heard returns the next message the client has sent.
 */
using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Framework.Tests;

public sealed class MailsModelTests : IDisposable
{
    /// <summary>
    /// Mail 7 is in both lists and has a blank title with a key, mail 8 has no visibility and
    /// appears in neither list, and mail 9 is already completed.
    /// </summary>
    private const string Mails = """
        [{"id":7,"visibility":["inbox","popup"],"titleText":" ","titleKey":"greeting","messageText":"Hi","status":"new"},
         {"id":8,"status":"new"}, {"id":9,"visibility":["inbox"],"status":"completed"}]
        """;

    private readonly Stage stage = new();
    private readonly ScriptedPeer peer = new();
    private readonly ScriptedPeer.Connection server;

    public MailsModelTests()
    {
        World.Connect("127.0.0.1", peer.Port, new SessionSettings(), new SerializationStrategyZL(), true);
        server = stage.Until(peer.TakeConnection, "a connection");
        stage.Until(() => World.IsConnected);
        Model.Initialize();
        Push(Mails);
        stage.Until(() => Inbox.Count > 0, "the mails");
    }

    private static Session World => SessionZl.GameworldServer;
    private static MailsModel Model => MailsModel.Instance;
    private static List<MailsModel.Mail> Inbox => Model.GetMailsFor(MailsModel.Mail.VisibilityInbox);

    public void Dispose()
    {
        // Model and session are static instances, so they must be emptied and disconnected before
        // the next test uses them.
        Model.Clear();
        World.Disconnect();
        peer.Dispose();
        stage.Dispose();
    }

    [Fact]
    public void Mails_are_listed_by_visibility_and_kept_after_an_invalid_push()
    {
        // Broken JSON must cause an error message and leave the earlier mails in place.
        Push("[{");
        stage.Until(() => stage.Errors.Count > 0, "the complaint");

        Assert.Equal([7, 9], Inbox.Select(mail => mail.id));
        // Both lists must hold the same object, so that a change of status shows in each.
        Assert.Same(Inbox[0], Assert.Single(Model.GetMailsFor(MailsModel.Mail.VisibilityPopup)));
        Assert.Equal(("Hi", NLocalization.Get("greeting")), (Inbox[0].Message, Inbox[0].Title));
    }

    [Fact]
    public void Reading_and_completing_a_mail_is_reported_to_the_server_once()
    {
        // Inbox[1] is the completed mail 9, for which nothing is sent; mail 7 comes twice but is
        // reported once.
        foreach (var mail in (MailsModel.Mail[])[Inbox[1], Inbox[0], Inbox[0]])
        {
            Model.MarkAsRead(mail);
            Model.MarkAsComplete(mail);
        }
        // Messages arrive in order, so finding this marker third proves that nothing more was sent
        // before it.
        World.Send(MessageCodeZL.SAVE_DECK, new StringMessage { message = "end" });

        Assert.Equal(["-1003 7", "-1004 7", "3 end"], [Heard(), Heard(), Heard()]);
    }

    private void Push(string text) =>
        server.Send(MessageType.Broadcast, 0, HandlerCode.MAILS_BROADCAST, new StringMessage { message = text });

    private string Heard()
    {
        var heard = stage.Until(server.TakeMessage);
        return $"{heard.HandlerCode} {new Serializer().Deserialize<StringMessage>(heard.Payload).message}";
    }
}
