using System.IO;
using System.Linq;
using System.Threading.Tasks;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;
using Gloamcraft.Server;
using static Gloamcraft.Game.Tests.ChatPlay;

namespace Gloamcraft.Game.Tests;

/// <summary>Tests a week of a guild with two whole programs and the mouse. The server is restarted between the days.</summary>
public sealed class TwoMembersTests
{
    private const SpellType Archer = SpellType.SpawnUnit_Archer;
    private static readonly DateTime Friday = new(2030, 1, 11, 9, 0, 0, DateTimeKind.Utc);

    private static GuildsModel Guilds => GuildsModel.Instance;

    [Fact]
    public void Two_guild_members_chat_donate_fight_and_fill_the_chest_with_equal_state() => FreshProgram.Run(() =>
    {
        var folder = Directory.CreateTempSubdirectory("pair-");
        var evening = ProgramPair.Both(folder, pair => FreshProgram.Start(() => Meet(pair)), Friday);
        var filled = ProgramPair.Both(folder, pair => Continue(pair, evening[pair.Part], isClaimDay: false), Friday.AddHours(1),
            server => server.World.Transact(transaction =>
            {
                // One point is missing to the chest's first level. A battle will add it.
                var guild = Guild.All(transaction).Single(guild => guild.Info.name == "Owls");
                guild.AddChestPoints(Enumerable.Repeat(guild.LeaderId, 4));
            }));
        var claimed = ProgramPair.Both(folder, pair => Continue(pair, filled[pair.Part], isClaimDay: true), Friday.AddDays(3));
        Assert.Equal(claimed, ProgramPair.Both(folder, pair => FreshProgram.Start(() =>
        {
            using var play = Return(pair).Wait("Not yet");
            return GuildAndChat() + GoldAndCards();
        }), Friday.AddDays(3.1)));
        folder.Delete(recursive: true);
    });

    private static Task<string> Continue(ProgramPair pair, string before, bool isClaimDay) => FreshProgram.Start(() =>
    {
        using var play = Return(pair);
        Assert.Equal(before, GuildAndChat() + GoldAndCards());
        pair.Agree(play, $"return {isClaimDay}", View);
        if (isClaimDay)
            Claim(play, pair);
        else
            Fill(play, pair);
        return GuildAndChat() + GoldAndCards();
    });

    private static Play Return(ProgramPair pair) => pair.Start().InGuildChat().OpenGuilds();

    private static string Meet(ProgramPair pair)
    {
        using var play = pair.Start().OpenGuilds();
        var copies = CopiesOf(Archer);
        Step("found", () => play.FoundGuild("Owls"), () => { }, agree: false);
        Step("join", () => play.Wait("2/2"), () => play.JoinGuild("Owls").Wait("Welcome to Owls!"));
        Step("talk", () => play.Say("[b]Hoot[/b] {0}").Wait("Who?"), () => play.Wait("[b]Hoot[/b] {0}").Say("Who?"));
        Step("request", () => play.Tap("Head/Cards").RequestCard("Archer"), () => play.Tap("Head/Cards").Wait("0/40"));
        Step("donate", () => play.Wait("Gifts from your guild").Tap("Done").Wait("1/40"), () => play.Donate().Wait("1/40"));
        Assert.Equal(copies + (pair.Part == 0 ? 1 : -1), CopiesOf(Archer));

        play.Tap("Head/Chat");
        Step("challenge", () => play.Tap("Desk/Challenge").Tap("GuildFriendlyBattlePopup/Input").Type("Dare!\n").Tap("Send"),
            () => play.Wait("Dare!").Tap("Accept"), agree: false);
        Fight(play, pair);
        play.Wait("Dare!");
        Assert.False(play.Sees("Accept") || play.Sees("Withdraw"));
        pair.Agree(play, "friendly battle", View);
        return GuildAndChat() + GoldAndCards();

        void Step(string name, Action founder, Action guest, bool agree = true)
        {
            (pair.Part == 0 ? founder : guest)();
            pair.Meet(play, name + " done");
            if (agree)
                pair.Agree(play, name, View);
        }
    }

    private static void Fill(Play play, ProgramPair pair)
    {
        play.Wait("4/5").Home().Tap("Battle");
        Fight(play, pair, seconds: 21);
        play.Wait("1/10").Tap("Right/Chest").Wait("Level 1 of 10 holds").Wait("2.");
        pair.Agree(play, "filled", View);
    }

    private static void Claim(Play play, ProgramPair pair)
    {
        var gold = WalletModel.Instance.SoftCurrency.Amount;
        play.ClaimGuildChest().Back().Wait("Not yet");
        Assert.True(WalletModel.Instance.SoftCurrency.Amount > gold);
        pair.Meet(play, "both have claimed");
        pair.Agree(play, "claimed", View);
    }

    /// <summary>Fights a battle in which the founder surrenders.</summary>
    /// <param name="seconds">A match pays its winner only after twenty seconds.</param>
    private static void Fight(Play play, ProgramPair pair, double seconds = 2)
    {
        play.BattleStarted().Fight(seconds);
        if (pair.Part == 0)
            SessionZl.BattleServer.Send(MessageCodeZL.SURRENDER);
        play.Wait("Click to continue").Tap("700,60")
            .Until(() => Play.Scene == "MainMenu" && !play.Sees(BattlePlay.Waiting), "the menu");
        play.Step(5).OpenGuilds();
    }

    /// <summary>Returns the rows of the chat and all donations.</summary>
    private static string GuildAndChat() => string.Join('\n',
    [
        ProgramPair.GuildView(),
        .. Rows.Where(row => (ChatMessageType)row.type is ChatMessageType.BasicMessage or ChatMessageType.FriendlyBattleMessage)
            .Select(row => $"{row.time} {row.senderId} {row.type} {row.msg}"),
    ]);

    private static string View() => string.Join('\n',
    [
        GuildAndChat(),
        .. Guilds.CardRequests!.Select(request => $"{request.userId} has {request.NumOfDonatedCard()} of {request.spellType}"),
        .. new[] { Guilds.CurrentChest, Guilds.MyGuild!.LastChestInfo }.SelectMany(chest => chest?.contributors ?? [])
            .Select(share => $"{share.userId} added {share.amount}, claimed {share.claimedChest}").Order(),
    ]);

    private static string GoldAndCards() => $"\ngold {WalletModel.Instance.SoftCurrency.Amount} cards "
        + string.Join(' ', CardModel.Instance.UnlockedCards.OrderBy(card => card.SpellType).Select(card => card.Count));
}
