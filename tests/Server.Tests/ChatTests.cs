using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server.Tests;

public sealed class ChatTests : IDisposable
{
    private readonly GameServer server = GameServer.Start(new ServerOptions { Mechanics = new NoMechanics(), Log = static _ => { } });

    public void Dispose() => server.Dispose();

    private TestClient Join(string user, string room, string password, out ChatLoginResponse? answer)
    {
        var client = new TestClient(server.ChatPort, new ChatSerializer());
        answer = client.Ask<ChatLoginResponse>(HandlerCodeChat.CHAT_LOGIN, new ChatLoginRequest { userId = user, roomId = room, pass = password, alias = user });
        return client;
    }

    [Fact]
    public void Who_has_the_password_hears_what_is_said_in_the_room()
    {
        string PasswordOf(long user) => server.Chat.PasswordFor("den", user);
        using var ann = Join("1", "den", PasswordOf(1), out var first);
        Assert.Empty(first!.history!.msgs);
        using var thief = Join("2", "den", PasswordOf(1), out var refusal);
        Assert.Null(refusal!.history);
        Assert.Null(thief.Read());
        using var other = Join("3", "attic", server.Chat.PasswordFor("attic", 3), out _);

        // Nobody hears what only the server may say, or what is too large in whatever way.
        var (forged, large, many) = (new ChatMessage { type = 1006 }, new ChatMessage(), new ChatMessage());
        large.parameters.Add(new string('€', 6000));
        many.parameters.AddRange(Enumerable.Repeat("", 10_000));
        foreach (var message in new[] { forged, large, many })
            ann.Ask<NewMessageBroadcast>(HandlerCodeChat.SEND_MESSAGE, new SendMessageRequest { msg = message });

        foreach (string text in new[] { "hello", new string('x', 5000) })
            ann.Write(MessageType.Request, 5 + text.Length, HandlerCodeChat.SEND_MESSAGE, new ChatSerializer().Serialize(
                new SendMessageRequest { roomId = "attic", msg = new ChatMessage { msg = text, senderId = "3" } }));
        var heard = ann.WaitFor<NewMessageBroadcast>(HandlerCodeChat.NEW_MESSAGE_BROADCAST);
        Assert.Equal(("den", "hello", "1"), (heard.roomId, heard.msg!.msg, heard.msg.senderId));
        Assert.Equal(200, ann.WaitFor<NewMessageBroadcast>(HandlerCodeChat.NEW_MESSAGE_BROADCAST).msg!.msg!.Length);

        using var ben = Join("2", "den", PasswordOf(2), out var later);
        Assert.Equal(["hello", new string('x', 200)], later!.history!.msgs.Select(message => message.msg));
        Assert.Equal(["1", "2"], later.history.participants.Select(one => one.userId).Order());
    }
}
