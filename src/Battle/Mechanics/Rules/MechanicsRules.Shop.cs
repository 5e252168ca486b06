/*
 * Checks what the shop offers, namely cards, chests, VIP packs and deals, and the posts of the
 * news. Both methods are reached through the public Check and report each faulty offer or post
 * itself, so that the message points at the entry to correct.
 */
using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Battle;

public static partial class MechanicsRules
{
    private static void Check(ShopSettings record, Action<object, string> report)
    {
        // Exactly one currency may be set: 100 gold with 0 gems passes, while both prices or none
        // are reported.
        foreach (var slot in record.Cards.Where(
            slot => slot is not ({ Copies: > 0 } and ({ Gold: > 0, Gems: 0 } or { Gold: 0, Gems: > 0 }))))
        {
            report(slot, "a card offer has copies, and a price in either gold or gems");
        }
        foreach (var chest in record.Chests.Where(chest => chest.Gems < 1 || !HasRecord(chest.Type)))
            report(chest, "a chest on sale has a price, and a record of its type");
        foreach (var pack in record.VipPacks.Where(pack => pack.Days < 1 || pack.Gems < 1))
            report(pack, "a VIP pack has days and a price");
        Rises(record.Deals, deal => deal.Id, "the ids of deals", report);
        foreach (var deal in record.Deals)
        {
            if (!HasRecord(deal.Chest))
                report(deal, "a deal holds a chest whose type has a record");
            // Only a deal for EveryWeek may leave Days below 1. It still needs pieces.
            if (deal.Pieces < 1 || deal.Days < 1 && deal.When != ShopSettings.Occasion.EveryWeek)
                report(deal, "a deal has pieces and days");
            var hasPrice = deal.Price is { Amount: > 0, CurrencyItemType: > 0 };
            // For real money only the product is tested, and Price may lack an amount. Otherwise
            // the amount and currency are needed.
            if (deal.Price.IsForRealMoney ? string.IsNullOrEmpty(deal.Product) : !hasPrice)
                report(deal, "a deal has a price, or for real money a product");
        }

        static bool HasRecord(ChestType type) => Find<ChestContentSettings>($"Chests/{type}Settings") != null;
    }

    private static void Check(NewsSettings record, Action<object, string> report)
    {
        foreach (var post in record.Posts)
        {
            // The post counts itself, so one match is normal. Posts that share an id are each
            // reported.
            if (record.Posts.Count(other => other.Mail.id == post.Mail.id) > 1)
                report(post, $"the id {post.Mail.id} belongs to more than one post");
            // Except leaves the channels outside the two known ones, so a single unknown name is
            // enough for a report.
            if (post.Mail.channels is not { Count: > 0 } channels
                || channels.Except([Mail.ChannelInbox, Mail.ChannelCommunityNews]).Any())
            {
                report(post, $"a post is shown in '{Mail.ChannelInbox}', '{Mail.ChannelCommunityNews}' or both");
            }
        }
    }
}
