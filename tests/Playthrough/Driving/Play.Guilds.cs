using System.Globalization;
using System.Linq;
using Gloamcraft.Protocol;
using Gloamcraft.Server;

namespace Gloamcraft.Playthrough;

/// <summary>
/// Adds the player to a guild without using the screens, and acts for the other members on the built-in server.
/// </summary>
public sealed partial class Play
{
    private static GuildsModel Guilds => GuildsModel.Instance;

    [Step("join [NAME]", "joins the public guild of that name, or a guild of computer players")]
    public Play JoinGuild(string name = "Lantern Keepers")
    {
        Until(() => LoginModel.Instance.IsLoggedIn, "the login");
        var search = new GuildsSearchProvider();
        search.NewSearch(name, "", true);
        Until(() => search.SearchResults.Count > 0, $"the guild '{name}'");
        Guilds.JoinOpenGuild(GuildInfoUtil.FromProto(search.SearchResults[0].clan!));
        return InGuildChat();
    }

    [Step("found NAME [TYPE]", "founds a guild: PublicClan, PrivateClan or ClosedClan")]
    public Play FoundGuild(string name, ClanType type = ClanType.PublicClan)
    {
        Guilds.CreateNewGuild(new GuildInfo
        {
            Name = name,
            Description = "All are welcome.",
            Type = type,
            CountryCode = GuildProfile.International,
            MinimumLevelToJoin = GuildsModel.GuildSettings.LevelToUnlockGuilds,
        });
        return InGuildChat();
    }

    [Step("mates COUNT", "adds new players, named 'Mate 1' and so on, to the player's guild")]
    public Play Mates(int count) => InGuild((guild, player) =>
    {
        for (var made = 0; made < count; made++)
        {
            var mate = Veteran(player, "Mate", guild.Members.Count);
            Must(guild.Invite(player.Transaction.Find(guild.LeaderId)!, mate) && guild.AcceptInvitation(mate));
        }
    });

    [Step("applicants COUNT", "new players, named 'Hopeful 1' and so on, apply to the player's private guild")]
    public Play Applicants(int count) => InGuild((guild, player) =>
    {
        for (var made = 0; made < count; made++)
            Must(guild.Apply(Veteran(player, "Hopeful", guild.Applications.Count + 1)));
    });

    [Step("chatter COUNT [TEXT]", "the other members write in the guild's chat in turn")]
    public Play Chatter(int count, string text = "Line {0}") => InGuild((guild, player) =>
    {
        var others = guild.Members.Where(member => member.userId != player.Id).ToList();
        for (var line = 0; line < count; line++)
        {
            Server.Chat.Say(player.Transaction, guild.Tag, new ChatMessage
            {
                msg = text.Replace("{0}", $"{line + 1}"),
                time = (ulong)player.Now,
                senderId = others[line % others.Count].userId.ToString(CultureInfo.InvariantCulture),
            });
        }
    });

    [Step("shared AGE", "shares a battle of the player's history in the chat (0: the last); open the chat's page after it")]
    public Play Shared(int age)
    {
        // The server itself never sends this type of message.
        var message = new ChatMessage
        {
            type = (int)ChatMessageType.BattleReplayShareMessage,
            time = (ulong)(long)Models.Game.Clock.CurrentTime,
        };
        message.EncodeParameter(UserModel.Instance.BattleHistory[age]);
        GuildChatModel.Instance.History!.msgs.Add(message);
        return this;
    }

    [Step("invited [NAME]", "the leader of the guild of that name invites the player")]
    public Play Invited(string name = "Midnight Circle")
    {
        var before = Guilds.GuildInvites.Count;
        AsPlayer(player => Guild.All(player.Transaction).Find(guild => guild.Info.name == name) is { } guild
            && guild.Invite(player.Transaction.Find(guild.LeaderId)!, player));
        return Until(() => Guilds.GuildInvites.Count > before, "the invitation");
    }

    /// <summary>Waits until the chat is logged in and the client has processed all messages so far.</summary>
    public Play InGuildChat()
    {
        var chat = GuildChatModel.Instance;
        Until(() => chat.IsInRoom, "the guild's chat");
        var isHeard = false;
        ChatHistory? asked = null;
        return Until(() => IsUpToDate() && !SessionZl.GameworldServer.AwaitsServer, "the chat's news").Step(FrameTime);

        // The chat server answers an empty request after everything that it has pushed before. If the connection breaks, the
        // request is lost, and the next login loads the history again.
        bool IsUpToDate()
        {
            if (chat.IsInRoom && chat.History != asked)
            {
                asked = chat.History;
                chat.ChatServerSession.Send(HandlerCodeChat.SEND_MESSAGE, new SendMessageRequest(), (_, _) => isHeard = true);
            }
            return isHeard || !Guilds.IsInGuild;
        }
    }

    /// <summary>Changes the player's guild on the server.</summary>
    internal Play InGuild(Action<Guild, Player> change)
    {
        InGuildChat();
        AsPlayer(player =>
        {
            change(Guild.Of(player)!, player);
            return true;
        });
        return InGuildChat();
    }

    private static void Must(bool isDone)
    {
        if (!isDone)
            throw new PlayException("The guild's rules do not allow that.");
    }

    private static Player Veteran(Player beside, string name, int number) => beside.Transaction.CreatePlayer(
        beside.Transaction.Server.Accounts.Register("", beside.Now).Id, $"{name} {number}", isVeteran: true);

    private void AsPlayer(Func<Player, bool> action) =>
        Must(Server.World.Transact(transaction => action(transaction.Find(UserModel.Instance.UserId)!)));
}
