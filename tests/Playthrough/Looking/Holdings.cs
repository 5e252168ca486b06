using System.Linq;
using Gloamcraft.Protocol;
using Facts = System.Collections.Generic.IEnumerable<(string Name, object? Value)>;

namespace Gloamcraft.Playthrough;

/// <summary>What the client's models hold of the player, by their own arithmetic. A new login must agree.</summary>
public static class Holdings
{
    /// <summary>A gap in that deck is a draft, which the client keeps to itself: the server has the last whole one.</summary>
    public const string WholeEventDeck = "event deck: complete";

    /// <summary>One line for each fact, once all that is on its way has arrived.</summary>
    public static List<string> Of(Play play)
    {
        // What the last action has earned flies to its counter after the answer, which may be late. Events, deals and posts come
        // with the server's next second.
        play.Settle().Step(3).Settle().Until(() => !QuestModel.Instance.IsRegenDue, "the refill of the quests");
        if (GuildsModel.Instance.IsInGuild)
            play.InGuildChat();
        Facts[] areas = [Profile(), Collection(), Chests(), Shop(), Quests(), Events(), Guild()];
        return [.. areas.SelectMany(facts => facts).Select(fact => $"{fact.Name}: {fact.Value}")];
    }

    private static Facts Profile()
    {
        var (info, wallet, settings) = (UserModel.Instance.UserInfo, WalletModel.Instance, Models.Game.Settings);
        yield return ("name and avatar", (info.UserName, info.AvatarId));
        yield return ("rating, highest, arena", (info.Rating, info.MaxRating, info.ArenaLevel));
        yield return ("battles won, cards, donations", (info.BattlesWon, info.CardsObtained, info.CardDonationsTotal));
        // What a VIP earns on top comes with the login, and may bring a level and with it more gold for the day.
        yield return ("own experience", info.Experience - info.ExtraVipXP);
        yield return ("level fits experience", info.Level == settings.LevelSettings!.ConvertExperienceToLevel(info.Experience));
        yield return ("battle gold today", settings.BattleRewardSettings!.DailyGoldCap(info.Level) - wallet.GoldCapRemaining);
        yield return ("VIP", (info.IsVip, (long)info.VipExpiresAt, (long)info.MemberSince, info.VIPLevel));
        foreach (var resource in wallet.AllUpgradeItems.Concat<UserResource>([wallet.SoftCurrency, wallet.HardCurrency]))
            yield return (resource.ResourceKey, (resource.Amount, resource.ReservedAmount));
        foreach (var link in SocialNetworkModel.Instance.SocialNetworkLoginInfoList)
        {
            if (link.snType == SocialNetworkType.FACEBOOK)
                yield return ("link", link.snId);
        }
    }

    private static Facts Collection()
    {
        foreach (var card in CardModel.Instance.UnlockedCards)
            yield return ($"{card.SpellType}", (card.Level, card.SubLevel, card.Count, card.IsNew));
        foreach (var wizard in WizardModel.Instance.Wizards)
            yield return ($"deck of {wizard.WizardType}", string.Join(", ", wizard.CardsReadonly));
        yield return ("active wizard", WizardModel.Instance.ActiveWizardType);
    }

    private static Facts Chests()
    {
        var (chests, victories) = (ChestModel.Instance, VictoryChestModel.Instance);
        // As the row of slots does when a timer runs out.
        if (chests.OpeningChest is { } opening && chests.GetOpeningAtTime(opening) <= TimeSpan.Zero)
            chests.ChangeChestToReady(opening);
        foreach (var chest in chests.BattleChestsInStock.OfType<Protocol.ChestInfo>())
        {
            yield return ($"chest {chest.slot}", (chest.type, chest.level, chest.state, chest.openingAt));
            yield return ($"promise {chest.slot}",
                (chest.cardCount, chest.minGold, chest.maxGold, chest.minimumRares, chest.minimumEpics));
        }
        yield return ("next gift", (long)FreeGiftModel.Instance.NextFreeGiftRestockTimestamp);
        yield return ("victory chest", (victories.VictoryPoints, (long)victories.CooldownEndTime));
    }

    private static Facts Shop()
    {
        foreach (var offer in ShopModel.Instance.SpellOfferInfos)
            yield return ($"card offer {offer.offerId}", (offer.spellType, offer.spellCount, offer.Cost(), offer.bought));
        foreach (var offer in ShopModel.Instance.GetChestOffers())
            yield return ($"{offer.chestInfo!.type} on sale", (offer.chestInfo.level, offer.chestInfo.cardCount, offer.Cost()));
        foreach (var deal in ShopOffersModel.Instance.GetOffers().Where(deal => !deal.IsBought))
            yield return ($"deal {deal.DealId}", (deal.NumAvailalbeOrders, deal.EndTime));
        // A VIP's level may rise with the login, and bring a post.
        var feed = new[] { Mail.ChannelInbox, Mail.ChannelCommunityNews }.SelectMany(MailModel.Instance.GetMessages);
        foreach (var item in feed.Where(item => !item.IsNew))
            yield return ($"mail {item.Id}", item.Status);
    }

    private static Facts Quests()
    {
        var model = QuestModel.Instance;
        foreach (var quest in model.ActiveQuests)
            yield return ($"quest {quest.Slot}", (quest.ToString(), quest.LastSeenProgress));
        yield return ("quest times", (model.RiggingComplete, (long)model.NextRegenTimestamp, (long)model.NextRerollTimestamp));
    }

    private static Facts Events()
    {
        var model = LiveEventModel.Instance;
        yield return ("survey score", CommunityNewsModel.Instance.NPSQuestion?.Score);
        yield return ("event", (model.LocalizationKey, model.EndTime, model.CurrentPrice.hardCurrency));
        if (model.DeckIsComplete)
            yield return ("event deck", "complete");
        yield return ("event run", (model.IsActive, model.CurrentProgress, model.CurrentFails, model.MaxFails));
        yield return ("event milestone", model.HasUnclaimedMilestoneRewards);
    }

    /// <summary>Not the computer players' own requests and points: a server that starts has them look for work at once.</summary>
    private static Facts Guild()
    {
        var (guilds, user) = (GuildsModel.Instance, UserModel.Instance);
        var effort = guilds.UserGuildEffort;
        yield return ("guild", (guilds.IsInGuild ? guilds.GuildTag : "", user.UserInfo.GuildEmblem.Id));
        yield return ("guild effort", (effort.Name ?? "", effort.IsInGuild, effort.CardsDonated, effort.CardsDonatedGuildTotal));
        yield return ("bookmarks", string.Join(' ', guilds.BookmarkedGuilds.Select(guild => guild.Tag).Order()));
        yield return ("daily donations", guilds.MyMemberInfo?.dailyDonations);
        yield return ("own chest points", guilds.CurrentChest?.ContributionOf(user.UserId)?.amount);
        yield return ("own card request", guilds.CardRequests?.FindLast(one => one.userId == user.UserId)?.NumOfDonatedCard());
        foreach (var member in (guilds.Members ?? []).OrderBy(member => member.userId))
            yield return ($"member {member.userId}", (member.role, member.cardsDonated));
    }
}
