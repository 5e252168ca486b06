using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server.Tests;

/// <summary>Requests about guilds that several tests use. Each returns whether it was accepted.</summary>
internal static class GuildMoves
{
    private static readonly ChatSerializer chatCodec = new();

    public static TestWorld WorldOfVeterans() => new(options => options with { MakesVeterans = true });

    public static CreateClanRequest Founding(string name = "Owls", ClanType type = ClanType.PublicClan) => new()
    {
        name = name,
        description = "Hoot",
        badgeId = 7,
        type = type,
        requiredLevel = 4,
        countryCode = "GB",
        currency = CurrencyType.Soft,
        expectedPrice = 1000,
    };

    /// <summary>Founds a guild and returns its tag.</summary>
    public static string Found(this TestPlayer leader, ClanType type = ClanType.PublicClan, string name = "Owls") =>
        leader.Ask(Handlers.CreateGuild, Founding(name, type)).clan!.clan!.tag!;

    /// <summary>Creates a public guild with these members. The first is the leader.</summary>
    public static TestPlayer[] GuildOf(this TestWorld world, params string[] names)
    {
        var players = Array.ConvertAll(names, world.Join);
        var tag = players[0].Found();
        Assert.All(players[1..], player => Assert.True(player.Join(tag)));
        return players;
    }

    public static bool Join(this TestPlayer player, string tag) =>
        player.Ask(Handlers.JoinGuild, new() { tag = tag }).status.IsSuccess();

    public static bool Apply(this TestPlayer player, string tag) =>
        player.Ask(Handlers.RequestToJoinGuild, new() { tag = tag }).IsSuccess();

    public static bool SetRole(this TestPlayer actor, TestPlayer member, ClanRole role) =>
        actor.Ask(Handlers.SetNewRole, new() { memberId = member.Id, role = role, userId = member.Id }).status.IsSuccess();

    public static bool Request(this TestPlayer player, SpellType card) =>
        player.Ask(Handlers.RequestCardRequest, new() { spellType = (int)card }).IsSuccess();

    public static bool Donate(this TestPlayer donor, int requestId, SpellType card) =>
        donor.Ask(Handlers.DonateCardRequest, new() { requestId = requestId, spellType = (int)card }).IsSuccess();

    public static FullClanInfo? Guild(this TestPlayer player, string tag = "") =>
        player.Ask(Handlers.GetGuildInfo, new() { tag = tag }).clanInfo;

    public static int Copies(this TestPlayer player, SpellType card) => player.Read(stored => stored.Card((int)card)!.count);

    public static TestClient EnterChat(this TestPlayer player) => EnterChat(player.Guild()!.chatInfo!, player.Id, out _);

    public static TestClient EnterChat(ChatLoginInfo access, long user, out ChatHistory? history)
    {
        var client = new TestClient(access.port, chatCodec);
        var login = new ChatLoginRequest { userId = $"{user}", roomId = access.room, pass = access.password };
        history = client.Ask<ChatLoginResponse>(HandlerCodeChat.CHAT_LOGIN, login)!.history;
        return client;
    }

    public static void Say(this TestClient chat, ChatMessage? message) =>
        chat.Ask<NewMessageBroadcast>(HandlerCodeChat.SEND_MESSAGE, new SendMessageRequest { msg = message, roomId = "attic" });

    /// <summary>Returns all messages since the last call.</summary>
    public static List<ChatMessage> Heard(this TestClient chat)
    {
        chat.Say(null);
        return chat.TakeArrivedPushes().ConvertAll(push => chatCodec.Deserialize<NewMessageBroadcast>(push.Payload).msg!);
    }

    public static IEnumerable<int> HeardTypes(this TestClient chat) => chat.Heard().Select(message => message.type);

    /// <summary>Lets all players send the request at the same time. Returns the only one who succeeded.</summary>
    public static TestPlayer OnlyWinner(IEnumerable<TestPlayer> rivals, Func<TestPlayer, bool> request) =>
        Assert.Single(rivals.AsParallel().WithExecutionMode(ParallelExecutionMode.ForceParallelism).Where(request).ToList());
}
