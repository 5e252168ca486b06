/*
 * Checks three guild rules as plain function calls, without a stage: where the divider for unread
 * rows goes, how gifts are added up, and which text describes a finished chest.
 */
using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Client.Tests;

public sealed class GuildPageRulesTests
{
    /// <summary>
    /// The divider stands for the number of unread rows: with 2 of 5 read it is -3, with 4 read it
    /// is -1. There is none when all rows are read or all are unread.
    /// </summary>
    [Theory]
    [InlineData(2, "1 2 -3 3 4 5")]
    [InlineData(4, "1 2 3 4 -1 5")]
    [InlineData(5, "1 2 3 4 5")]
    [InlineData(0, "1 2 3 4 5")]
    public void Divider_is_shown_only_between_read_and_unread_rows(int lastRead, string expected)
    {
        List<int> rows = [1, 2, 3, 4, 5];
        GuildFeedTab.InsertDivider(rows, time => time <= lastRead, unread => -unread);
        Assert.Equal(expected, string.Join(' ', rows));
    }

    /// <summary>
    /// Only gifts later than lastRead count. At 0 donor 7 has 2 + 3 = 5; at 10 the first gift drops
    /// out, which leaves 3 and puts donor 8 in front.
    /// </summary>
    [Theory]
    [InlineData(0, "7:5 8:1")]
    [InlineData(10, "8:1 7:3")]
    [InlineData(30, "")]
    public void Gifts_are_added_up_for_each_donor(long lastRead, string expected)
    {
        var request = new CardRequestInfo { donations = { Gift(7, 2, 10), Gift(8, 1, 20), Gift(7, 3, 30) } };
        var gifts = CardDonationInfoPopup.GiftsByDonor(request, lastRead);
        Assert.Equal(expected, string.Join(' ', gifts.Select(gift => $"{gift.donorUserId}:{gift.numCards}")));

        static CardDonation Gift(long donor, int cards, long time) =>
            new() { donorUserId = donor, numCards = cards, timestamp = time };
    }

    /// <summary>
    /// Medium starts at 10 points and big at 50. A claimed chest overrides the size, and coming too
    /// late overrides even that.
    /// </summary>
    [Theory]
    [InlineData(0, false, false, "no_contribution")]
    [InlineData(9, false, false, "small")]
    [InlineData(10, false, false, "medium")]
    [InlineData(49, false, false, "medium")]
    [InlineData(50, false, false, "big")]
    [InlineData(50, true, false, "claimed")]
    [InlineData(50, true, true, "no_claim")]
    public void Finished_guild_chest_describes_the_players_contribution(
        int points, bool hasClaimed, bool cameTooLate, string expected) =>
        Assert.EndsWith("finished_" + expected, GuildEventPopupHeaderRenderer.StatusOf(
            new ClanChestContributorInfo { amount = points, claimedChest = hasClaimed }, cameTooLate));
}
