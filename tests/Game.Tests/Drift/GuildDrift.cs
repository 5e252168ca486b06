using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Game.Tests;

/// <summary>Actions in the guilds of computer players: joining, leaving, requesting cards and donating.</summary>
internal sealed class GuildDrift : DriftArea
{
    private static GuildsModel Guilds => GuildsModel.Instance;
    private static Battle.GuildSettings Rules => GuildsModel.GuildSettings;

    private void Settle()
    {
        if (Guilds.IsInGuild)
            Run.Play.InGuildChat();
    }

    [DriftAction(2)]
    public bool JoinGuild()
    {
        if (Guilds.IsInGuild || Rules.GuildsLocked(UserModel.Instance.Level))
            return false;
        Run.Play.JoinGuild(OneOf(["Lantern Keepers", "Ember Court"])!);
        return true;
    }

    [DriftAction]
    public bool LeaveGuild()
    {
        if (!Guilds.IsInGuild || !Run.Done.TakeLast(60).Contains(nameof(DonateCard)))
            return false;
        Settle();
        Run.Await<EventArgs>(Guilds, GuildsModel.GuildMembershipChanged, () => Guilds.LeaveGuild());
        return true;
    }

    [DriftAction]
    public bool ToggleBookmark()
    {
        Guilds.GetRecommendedGuilds();
        Run.AwaitServer();
        if (OneOf(Guilds.RecommendedGuilds!) is not { } guild)
            return false;
        Action<GuildInfo, Action<GuildInfo, SimpleStatus>?> toggle =
            Guilds.IsBookmarked(guild.Tag) ? Guilds.UnbookmarkGuild : Guilds.BookmarkGuild;
        Run.Await<EventArgs>(Guilds, GuildsModel.BookmarksChanged, () => toggle(guild, null));
        return true;
    }

    [DriftAction(2)]
    public bool RequestCard()
    {
        Settle();
        var card = OneOf(CardModel.Instance.UnlockedCards.Where(card => card.Rarity != CardRarity.Legendary))!;
        if (!Guilds.CanRequestCard)
            return false;
        Run.Await<EventArgs>(Guilds, GuildsModel.CardDonationRequestSent, () => Guilds.RequestCardDonation(card.SpellType));
        return true;
    }

    /// <summary>The last step is usually done by the screen, when the animation of the experience ends.</summary>
    [DriftAction(4)]
    public bool DonateCard()
    {
        Settle();
        var wanted = Guilds.CardRequests?.Where(one => Guilds.IsOpen(one) && GuildValidation.CanDonate(one));
        if (OneOf(wanted ?? []) is not { } request)
            return false;
        bool? isGiven = null;
        Guilds.DonateCard(request, 1, success => isGiven = success);
        Run.AwaitServer();
        Assert.True(isGiven);
        UserModel.Instance.AddExperienceOnClient(Rules.GetRewardForDonation((SpellType)request.spellType)!.RewardInXp);
        return true;
    }
}
