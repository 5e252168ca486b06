using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;
using static Gloamcraft.Server.Tests.GuildMoves;

namespace Gloamcraft.Server.Tests;

public sealed class ChatTests : IDisposable
{
    private readonly TestWorld world = WorldOfVeterans();

    public void Dispose() => world.Dispose();

    [Fact]
    public void Chat_messages_reach_only_guild_members_and_forged_ones_are_dropped()
    {
        var members = world.GuildOf("ann", "ben");
        var access = members[0].Guild()!.chatInfo!;
        using var ann = members[0].EnterChat();
        using var thief = EnterChat(access, members[1].Id, out var refusal);
        Assert.Null(refusal);
        Assert.Null(thief.Read());
        using var stranger = world.GuildOf("cy")[0].EnterChat();

        // Messages that only the server may send, and messages that are too large, are not forwarded.
        var large = new ChatMessage();
        var many = new ChatMessage();
        large.parameters.Add(new string('€', 6000));
        many.parameters.AddRange(Enumerable.Repeat("", 10_000));
        Array.ForEach([new() { type = 1006 }, large, many, new() { msg = "hello", senderId = "3" },
            new() { msg = new('x', 5000) }], ann.Say);
        Assert.Equal([("hello", $"{members[0].Id}"), (new string('x', 200), $"{members[0].Id}")],
            ann.Heard().Select(message => (message.msg!, message.senderId!)));
        Assert.Empty(stranger.Heard());

        members[1].Request(SpellType.SpawnUnit_Archer);
        using var ben = EnterChat(members[1].Guild()!.chatInfo!, members[1].Id, out var history);
        Assert.Equal([1012, 4, 0, 0], history!.msgs.Select(message => message.type));
        Assert.Equal(members.Select(member => $"{member.Id}"), history.participants.Select(one => one.userId).Order());
    }

    [Fact]
    public void Members_are_told_who_connects_and_a_second_connection_replaces_the_first()
    {
        var members = world.GuildOf("ann", "ben");
        using var ann = members[0].EnterChat();
        using var dead = members[1].EnterChat();
        var living = members[1].EnterChat();
        Assert.Null(dead.Read());
        Assert.Equal([1, 1], ann.HeardTypes());
        living.Dispose();
        Assert.Equal(3, ann.WaitFor<NewMessageBroadcast>(HandlerCodeChat.NEW_MESSAGE_BROADCAST).msg!.type);
    }

    [Fact]
    public void Removed_member_is_told_disconnected_and_cannot_reconnect()
    {
        var members = world.GuildOf("ann", "ben");
        var access = members[1].Guild()!.chatInfo!;
        using var ben = members[1].EnterChat();
        Assert.True(members[0].SetRole(members[1], ClanRole.ClanOutcast));

        var farewell = ben.WaitFor<NewMessageBroadcast>(
            HandlerCodeChat.NEW_MESSAGE_BROADCAST).msg!.DecodeParameter<PromotionMessageParams>();
        Assert.Equal((members[1].Id, ClanRole.ClanOutcast, members[0].Id),
            (farewell.userId, farewell.newPosition, farewell.initiatorUserId));
        Assert.Null(ben.Read());
        using var again = EnterChat(access, members[1].Id, out var history);
        Assert.Null(history);
    }

    [Fact]
    public void Computer_player_is_present_in_the_chat_as_soon_as_it_joins_the_guild()
    {
        world.Restart(options => options with { HasComputerPlayers = true });
        var ben = world.Join("ben");
        ben.Found();
        var computer = ben.Read(player => ComputerPlayers.Ids(player.Transaction)[^1]);
        world.Server.Befriend(ben.Id, computer);
        using var chat = ben.EnterChat();
        ben.Ask(Handlers.InviteUserToGuild, new() { invitedUserId = computer });
        world.Pass(TimeSpan.FromMinutes(1));
        Assert.Contains(chat.Heard(), message => (message.type, message.senderId) == (1, $"{computer}"));

        using var again = EnterChat(ben.Guild()!.chatInfo!, ben.Id, out var history);
        Assert.Equal([ben.Id, computer], history!.participants.Select(one => long.Parse(one.userId!)));
    }
}
