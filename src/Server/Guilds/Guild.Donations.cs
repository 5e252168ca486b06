using Gloamcraft.Battle;
using Gloamcraft.Protocol;
using GuildSettings = Gloamcraft.Battle.GuildSettings;

namespace Gloamcraft.Server;

/// <summary>Requests for cards, and donations.</summary>
internal sealed partial class Guild
{
    public IReadOnlyList<CardRequestInfo> CardRequests => stored.CardRequests;

    public bool IsOpenAt(CardRequestInfo request, long moment) =>
        !request.IsFilled() && moment < request.timestamp + Rules.CardRequestDuration;

    /// <summary>Requests copies of a card that the player already owns. Returns whether that is allowed now.</summary>
    public bool RequestCard(Player player, int spellType)
    {
        var affairs = GuildAffairs.Of(player);
        if (player.Card(spellType) == null || Rules.DonationLocked(player.Info.level)
            || Now + UnixTime.ClockLeeway < affairs.LastCardRequest + Rules.CardRequestDuration)
        {
            return false;
        }
        var amount = Rules.GetRequestAmountPerDonation(player.Info.level, GuildSettings.RarityOf((SpellType)spellType));
        if (amount == 0)
            return false;
        affairs.LastCardRequest = Now;
        stored.CardRequests.RemoveAll(request => request.userId == player.Id);
        stored.CardRequests.Add(new CardRequestInfo
        {
            id = ++stored.LastCardRequestId,
            userId = player.Id,
            spellType = spellType,
            requestedCount = amount,
            timestamp = Now,
        });
        Announce(ChatMessageType.CardRequestMessage, stored.CardRequests[^1]);
        return true;
    }

    /// <summary>Moves one copy of the card from the donor to the player who requested it, and rewards the donor.</summary>
    /// <param name="moment">The time of the donation. It is in the past when computer players catch up after the server was
    /// off.</param>
    public bool Donate(Player donor, CardRequestInfo request, long moment)
    {
        var affairs = GuildAffairs.Of(donor);
        var card = donor.Card(request.spellType);
        var type = (SpellType)request.spellType;
        var points = affairs.DonationPointsAt(Now);
        if (card == null || !IsOpenAt(request, moment) || Rules.DonationLocked(donor.Info.level)
            || Rules.CheckDonation(request, donor.Id, donor.Info.level, card.count - 1, points) != DonationObstacle.None)
        {
            return false;
        }
        card.count--;
        PlayerOf(request.userId).Grant(Rewards.Cards(type, 1));
        request.donations.Add(new CardDonation { donorUserId = donor.Id, numCards = 1, timestamp = moment });
        affairs.DonationDay = UnixTime.StartOfDay(Now);
        affairs.DonationPoints = points + Rules.GetDonatioPointsPerRarity(GuildSettings.RarityOf(type));
        RewardDonation(donor, Rules.GetRewardForDonation(type));
        // Don't announce the donor's new state as well: clients count the donation from this message, and the donor's client
        // counts its own points from the answer.
        Announce(ChatMessageType.CardRequestMessage, request);
        return true;
    }

    private void RewardDonation(Player donor, GuildSettings.DonateRewardsPerRarity? reward)
    {
        Info.cardsDonated++;
        MemberWith(donor.Id)!.cardsDonated++;
        donor.Info.userStats!.donatedCards++;
        donor.Grant(Rewards.Gold(reward?.RewardInGold ?? 0));
        donor.GrantExperience(reward?.RewardInXp ?? 0);
    }
}
