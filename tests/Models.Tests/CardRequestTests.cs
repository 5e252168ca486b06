using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Models.Tests;

/// <summary>Tests what the client knows of the card requests of a guild.</summary>
public sealed class CardRequestTests : IDisposable
{
    private const long Mate = 7, Donor = 8;

    private readonly Stage stage = new(
        content: [("GameMechanics/GuildSettings.xml", """<GuildSettings LevelToUnlockDonations="1"/>""")]);
    private readonly long now = Game.Clock.CurrentTime;

    private static GuildsModel Guilds => GuildsModel.Instance;

    public void Dispose()
    {
        Guilds.Clear();
        stage.Dispose();
    }

    /// <summary>The chat and the game world both report donations, so the older or the same report can arrive last.</summary>
    [Fact]
    public void Donations_that_are_reported_late_are_not_counted_again()
    {
        Join(Request(Mate, requested: 5, 1, 2));
        Guilds.UpdateCardRequestOnClient(Request(Mate, requested: 5, 1));
        Guilds.UpdateCardRequestOnClient(Request(Mate, requested: 5, 1, 2));
        Assert.Equal((0, 0, 2), Counts());

        Guilds.UpdateCardRequestOnClient(Request(Mate, requested: 5, 1, 2, 3));
        Assert.Equal((1, 1, 3), Counts());

        static (int OfGuild, int OfDonor, int OfRequest) Counts() => (Guilds.MyGuild!.CardsDonated,
            Guilds.MyGuild.GetClanMemberInfo(Donor)!.cardsDonated, Guilds.CardRequests![0].donations.Count);
    }

    [Theory]
    [InlineData(5, 2)]
    [InlineData(3, 1)] // The request is filled, which is one piece of news.
    public void Badge_counts_donations_that_the_player_has_not_seen(int requested, int expected)
    {
        Join(Request(UserModel.Instance.UserId, requested, 1, 2, 3));
        UserPlayerPrefs.GuildCardDonationsLastReadTime.SetLong(now + 1);
        Assert.Equal(expected, Guilds.NumberOfUnseenCardDonationsNotifications);
    }

    private static void Join(CardRequestInfo request) => Guilds.JoinGuildOnClient(GuildInfoUtil.FromProto(new FullClanInfo
    {
        clan = new ClanInfo { tag = "OWLS" },
        members = { new ClanMemberInfo { userId = Donor } },
        cardRequests = { request },
    }));

    /// <param name="donations">The times of the donations, after the request.</param>
    private CardRequestInfo Request(long author, int requested, params int[] donations)
    {
        var request = new CardRequestInfo { id = 1, userId = author, requestedCount = requested, timestamp = now };
        request.donations.AddRange(donations.Select(time =>
            new CardDonation { donorUserId = Donor, numCards = 1, timestamp = now + time }));
        return request;
    }
}
