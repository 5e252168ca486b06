using Gloamcraft.Battle;
using Gloamcraft.Protocol;
using GuildSettings = Gloamcraft.Battle.GuildSettings;

namespace Gloamcraft.Server;

/// <summary>Asking for cards and giving them.</summary>
internal sealed partial class Guild
{
    public IReadOnlyList<CardRequestInfo> CardRequests => stored.CardRequests;

    public bool IsOpenAt(CardRequestInfo request, long moment) =>
        !request.IsFilled() && moment < request.timestamp + Rules.CardRequestDuration;

    /// <summary>For a card that the player owns.</summary>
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

    /// <summary>Moves one card from the donor to who has asked for it, and pays the donor.</summary>
    /// <param name="moment">Now, except for computer players who make up for the time in which the server did not run.</param>
    public bool Donate(Player donor, CardRequestInfo request, long moment)
    {
        var (affairs, card, type) = (GuildAffairs.Of(donor), donor.Card(request.spellType), (SpellType)request.spellType);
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
        Honour(donor, Rules.GetRewardForDonation(type));
        // No word of the donor: each client counts the card from this message, and the donor's its points from the answer.
        Announce(ChatMessageType.CardRequestMessage, request);
        return true;
    }

    private void Honour(Player donor, GuildSettings.DonateRewardsPerRarity? reward)
    {
        Info.cardsDonated++;
        MemberWith(donor.Id)!.cardsDonated++;
        donor.Info.userStats!.donatedCards++;
        donor.Grant(Rewards.Gold(reward?.RewardInGold ?? 0));
        donor.GrantExperience(reward?.RewardInXp ?? 0);
    }
}
