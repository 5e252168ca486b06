using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Client;
using Gloamcraft.Protocol;
using Gloamcraft.Server;
using static Gloamcraft.Protocol.FriendlyBattleRequestInfo;

namespace Gloamcraft.Game.Tests;

/// <summary>Tests the client's models for guild and chat with the real server, without their screens.</summary>
public sealed class GuildModelTests
{
    private const SpellType Archer = SpellType.SpawnUnit_Archer;

    private static GuildsModel Guilds => GuildsModel.Instance;
    private static GuildChatModel Chat => GuildChatModel.Instance;
    private static long MyId => UserModel.Instance.UserId;
    private static IEnumerable<string?> Lines => Chat.History!.msgs.Where(line => line.type == 0).Select(line => line.msg);

    [Fact]
    public void Single_player_can_use_all_functions_of_a_guild_of_computer_players() => FreshProgram.Run(() =>
    {
        using var play = StartOnMonday();
        Guilds.GetRecommendedGuilds();
        play.Until(() => Guilds.RecommendedGuilds != null, "recommendations");
        play.FaultInjector.Plan("world", Handlers.GetRecommendedGuilds.Code, FaultKind.Refuse);
        var isRefused = false;
        Guilds.GetRecommendedGuilds(status => isRefused = !status.IsSuccess());
        play.Until(() => isRefused, "the refusal");
        Assert.Equal([17, 12, 8, 11], Guilds.RecommendedGuilds!.Select(guild => guild.MembersCount));
        Guilds.RequestToJoinGuild(Guilds.RecommendedGuilds!.Single(guild => guild.Type == ClanType.PrivateClan));
        play.InGuildChat();
        Assert.Equal((12, 0), (Guilds.Members!.Count, Guilds.GuildJoinRequests.Count));

        var wish = Guilds.CardRequests!.First(Guilds.IsOpen);
        var given = (SpellType)wish.spellType;
        var gold = WalletModel.Instance.SoftCurrency.Amount;
        var before = CopiesOf(given);
        Guilds.DonateCard(wish, 1, null);
        play.Until(() => Guilds.MyMemberInfo!.cardsDonated == 1, "the donation").InGuildChat();
        Assert.Equal(before - 1, CopiesOf(given));
        Assert.Equal(
            gold + GuildsModel.GuildSettings.GetRewardForDonation(given)!.RewardInGold, WalletModel.Instance.SoftCurrency.Amount);

        before = CopiesOf(Archer);
        Guilds.RequestCardDonation(Archer);
        play.Until(() => !Guilds.CanRequestCard, "the request").Later(1.1)
            .Until(() => CopiesOf(Archer) == before + 3, "three cards");

        play.Later(7 * 24).Until(() => Guilds.MyGuild!.LastChestInfo?.battleCurrency == 90, "the chest").InGuildChat();
        Assert.Equal((before + 20, 0), (CopiesOf(Archer), Guilds.MyMemberInfo!.dailyDonations));
        Assert.True(GuildValidation.CanClaimGuildChest(Guilds.MyGuild!.LastChestInfo!));
        List<Reward>? rewards = null;
        Guilds.ClaimGuildChest(Guilds.MyGuild.LastChestInfo, got => UserModel.Instance.GiveCardRewards(rewards = got));
        play.Until(() => rewards != null, "the rewards").InGuildChat();
        Assert.Equal(20, rewards!.Sum(reward => reward.spellCount));
        Assert.False(GuildValidation.CanClaimGuildChest(Guilds.MyGuild.LastChestInfo!));
        AssertCardsAsAtServer(play);

        Guilds.RequestClanFriendlyBattle("Who dares?");
        play.Until(() => Chat.IsChallengingGuild, "the challenge").BattleStarted();
        Assert.EndsWith("(bot)", BattleMaster.Instance.Simulator!.BattleData.RightPlayer!.UserInfo!.UserName);
        SessionZl.BattleServer.Send(MessageCodeZL.SURRENDER);
        play.Until(() => Guilds.BattleRequests!.Count == 2, "the outcome");
        Assert.Equal([(ChallengeStatus.ChallengeAccepted, false), (ChallengeStatus.ChallengeFinished, false)],
            Guilds.BattleRequests!.Select(request => (request.status, request.challengerWon)));
    });

    [Fact]
    public void Chat_after_a_reconnect_contains_all_missed_messages_once() => FreshProgram.Run(() =>
    {
        using var play = StartOnMonday().FoundGuild("Owls").Mates(3);
        var mates = Guilds.Members!.Skip(1).Select(member => member.userId).ToList();
        var before = CopiesOf(Archer);
        Guilds.RequestCardDonation(Archer);
        Assert.True(Chat.SendMessage("  [b]one[/b] "));
        play.Until(() => Guilds.CardRequests!.Count == 1, "the request").InGuild((guild, me) => Give(guild, me, mates[0]));

        LoseChat(play, (guild, me) =>
        {
            Give(guild, me, mates[1]);
            guild.ChangeRole(me, mates[2], ClanRole.ClanOutcast);
            Say(me, new ChatMessage { type = (int)ChatMessageType.PromotionMessage, parameters = { "no Base64" } });
            Say(me, new ChatMessage { msg = "two" });
        });
        play.InGuildChat().InGuild((guild, me) => Give(guild, me, mates[0])).Chatter(1, "three");
        Assert.Equal(["[b]one[/b]", "two", "cut", "late", "three"], Lines);
        Assert.Equal(before + 3, CopiesOf(Archer));
        Assert.Equal([0, 2, 1], Guilds.Members!.Select(member => member.cardsDonated));
        Assert.Equal("Mate 3", Guilds.GetSenderUser(mates[2]).name);
        AssertCardsAsAtServer(play);

        // Nobody answers. The player must be able to start other battles after the challenge has expired.
        Guilds.RequestClanFriendlyBattle("");
        play.Until(() => Chat.IsChallengingGuild && !BattleModel.Instance.IsReadyToStart(false), "the challenge");
        play.Until(() => !Chat.IsChallengingGuild, "its end");
        Assert.True(BattleModel.Instance.IsReadyToStart(false));
        Assert.Empty(Guilds.BattleRequests!);

        Guilds.RequestClanFriendlyBattle("");
        play.Until(() => !BattleModel.Instance.IsReadyToStart(false), "the next challenge");
        LoseChat(play, (guild, me) =>
        {
            guild.ChangeRole(me, mates[0], ClanRole.ClanColeader);
            guild.ChangeRole(me, mates[0], ClanRole.ClanLeader);
            guild.ChangeRole(me.Transaction.Find(mates[0])!, me.Id, ClanRole.ClanRegular);
            guild.ChangeRole(me.Transaction.Find(mates[0])!, me.Id, ClanRole.ClanOutcast);
        });
        play.Until(() => !Guilds.IsInGuild, "the news of the removal");
        Assert.Equal("Owls", UserPlayerPrefs.CachedGuildName.GetString());
        Assert.True(BattleModel.Instance.IsReadyToStart(false) && Guilds.UserGuildEffort.WasInGuild);
    });

    [Fact]
    public void Player_stays_in_the_guild_if_the_server_cannot_describe_it() => FreshProgram.Run(() =>
    {
        using var play = StartOnMonday().FoundGuild("Owls");
        play.FaultInjector.Plan("world", Handlers.GetGuildInfo.Code, FaultKind.Refuse);
        LoseChat(play, static (_, _) => { });
        Assert.True(play.InGuildChat() != null && Guilds.IsInGuild);
    });

    [Fact]
    public void Own_and_former_guild_are_requested_again_if_the_server_refuses_at_login() => FreshProgram.Run(() =>
    {
        using var play = StartOnMonday().FoundGuild("Owls");
        play.FaultInjector.Plan("world", Handlers.GetGuildInfo.Code, FaultKind.Refuse);
        play.LogInAgain().InGuildChat();

        Guilds.LeaveGuild();
        play.Until(() => !Guilds.IsInGuild, "the farewell").Settle();
        play.FaultInjector.Plan("world", Handlers.GetUserProfile.Code, FaultKind.Refuse);
        play.LogInAgain().Until(() => Guilds.UserGuildEffort.WasInGuild, "the former guild");
    });

    private static Play StartOnMonday()
    {
        var play = Play.StartVeteran(
            new PlayOptions { Pictures = false, Date = new DateTime(2030, 1, 7, 9, 0, 0, DateTimeKind.Utc) });
        play.ForbidsDeadScreens = false;
        return play;
    }

    private static int CopiesOf(SpellType card) => CardModel.Instance.GetSpellDefintion(card)!.Count;

    private static void Give(Guild guild, Player me, long donor) =>
        Assert.True(guild.Donate(me.Transaction.Find(donor)!, guild.CardRequests[0], me.Now));

    private static void Say(Player me, ChatMessage message) =>
        me.Transaction.Server.Chat.Say(me.Transaction, me.Info.clanTag!, message);

    private static void LoseChat(Play play, Action<Guild, Player> meanwhile)
    {
        play.InGuildChat().FaultInjector.Plan("chat", HandlerCodeChat.SEND_MESSAGE, FaultKind.Cut);
        Chat.SendMessage("cut");
        play.Until(() => !Chat.IsInRoom && !SessionZl.GameworldServer.AwaitsServer, "the line to break");
        Assert.True(Chat.SendMessage("late"));
        play.Server.World.Transact(transaction => meanwhile(Guild.Of(transaction.Find(MyId)!)!, transaction.Find(MyId)!));
    }

    private static void AssertCardsAsAtServer(Play play) => Assert.Equal(
        play.Server.World.Transact(
            transaction => transaction.Find(MyId)!.State.cards.ConvertAll(card => (card.spellType, card.count))),
        CardModel.Instance.UnlockedCards.Select(card => ((int)card.SpellType, card.Count)));
}
