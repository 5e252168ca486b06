using System.Linq;
using Gloamcraft.Protocol;
using Facts = System.Collections.Generic.IEnumerable<(string Name, object? Value)>;

namespace Gloamcraft.Playthrough;

/// <summary>Lists the state of the player in the client's models. After a new login, it must be the same.</summary>
public static class ClientState
{
    /// <summary>An incomplete deck is only stored in the client. The server has the last complete one.</summary>
    public const string WholeEventDeck = "event deck: complete";

    /// <summary>Waits until all pending changes have arrived, and returns one line for each value.</summary>
    public static List<string> Of(Play play)
    {
        // Rewards are added when their animation ends, some time after the answer. New events, offers and posts arrive within a
        // second of the server's time.
        play.Settle().Step(3).Settle().Until(() => !QuestModel.Instance.IsRegenDue, "the refill of the quests");
        if (GuildsModel.Instance.IsInGuild)
            play.InGuildChat();
        Facts[] areas = [Profile(), Collection(), Chests(), Shop(), Quests(), Events(), Guild()];
        return [.. areas.SelectMany(facts => facts).Select(fact => $"{fact.Name}: {fact.Value}")];
    }

    /// <summary>
    /// Describes how the state found after a new login differs from the one held before it. Returns null if they are the same.
    /// </summary>
    public static string? Compare(List<string> held, List<string> found)
    {
        if (held.SequenceEqual(found))
            return null;
        List<string> lost = Without(held, found), added = Without(found, held);
        if (lost.Count + added.Count > 0)
            return $"Held:  {string.Join("\n       ", lost)}\nFound: {string.Join("\n       ", added)}";
        var (before, after) = held.Zip(found).First(pair => pair.First != pair.Second);
        return $"The order differs. Held:  {before}\nFound in its place: {after}";
    }

    /// <summary>
    /// Removes each of the other lines once, so that a repeated line is left over if the others have it only once.
    /// </summary>
    public static List<string> Without(List<string> lines, List<string> others)
    {
        List<string> rest = [.. others];
        return lines.FindAll(line => !rest.Remove(line));
    }

    private static Facts Profile()
    {
        var info = UserModel.Instance.UserInfo;
        var wallet = WalletModel.Instance;
        var settings = Models.Game.Settings;
        yield return ("name and avatar", (info.UserName, info.AvatarId));
        yield return ("rating, highest, arena", (info.Rating, info.MaxRating, info.ArenaLevel));
        yield return ("battles won, cards, donations", (info.BattlesWon, info.CardsObtained, info.CardDonationsTotal));
        // A VIP's bonus is added at login. It may raise the level, and with it the daily limit for gold.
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
        // The client adds cards when their reveal ends, the server when it grants them, so their order can differ. That is
        // harmless, because the deck editor sorts the cards, except during the tutorials.
        foreach (var card in CardModel.Instance.UnlockedCards.OrderBy(card => card.SpellType))
            yield return ($"{card.SpellType}", (card.Level, card.SubLevel, card.Count, card.IsNew));
        foreach (var wizard in WizardModel.Instance.Wizards)
            yield return ($"deck of {wizard.WizardType}", string.Join(", ", wizard.CardsReadonly));
        yield return ("active wizard", WizardModel.Instance.ActiveWizardType);
    }

    private static Facts Chests()
    {
        var chests = ChestModel.Instance;
        var victories = VictoryChestModel.Instance;
        // The row of slots does the same when a timer ends.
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
        // Leave out new mail: a VIP's level may rise at login, which can bring a new post.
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

    /// <summary>
    /// Leaves out the computer players' own requests and points, because they act immediately after a restart of the server.
    /// </summary>
    private static Facts Guild()
    {
        var guilds = GuildsModel.Instance;
        var user = UserModel.Instance;
        var effort = guilds.UserGuildEffort;
        yield return ("guild", (guilds.IsInGuild ? guilds.GuildTag : "", user.UserInfo.GuildEmblem.Id));
        yield return ("guild effort", (effort.Name ?? "", effort.IsInGuild, effort.CardsDonated, effort.CardsDonatedGuildTotal));
        yield return ("applications",
            string.Join(' ', guilds.GuildJoinRequests.Select(request => $"{request.GuildInfo.Tag} {request.State}").Order()));
        yield return ("invitations", string.Join(' ', guilds.GuildInvites.Select(invite => invite.GuildInfo.Tag).Order()));
        yield return ("may ask for a card", guilds.CanRequestCard);
        yield return ("has claimed the chest", guilds.MyGuild?.LastChestInfo?.ContributionOf(user.UserId)?.claimedChest);
        yield return ("bookmarks", string.Join(' ', guilds.BookmarkedGuilds.Select(guild => guild.Tag).Order()));
        yield return ("daily donations", guilds.MyMemberInfo?.dailyDonations);
        yield return ("own chest points", guilds.CurrentChest?.ContributionOf(user.UserId)?.amount);
        yield return ("own card request", guilds.CardRequests?.FindLast(one => one.userId == user.UserId)?.NumOfDonatedCard());
        foreach (var member in (guilds.Members ?? []).OrderBy(member => member.userId))
            yield return ($"member {member.userId}", (member.role, member.cardsDonated));
    }
}
