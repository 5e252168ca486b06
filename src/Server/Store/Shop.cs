using System.Linq;
using System.Text.Json.Serialization;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>
/// What a player can buy for gold and gems. The cards change once a day. Everything else is defined by the records.
/// </summary>
[StoredAs("Shop")]
internal sealed class Shop : Feature
{
    public static ShopSettings SettingsOf(Player player) =>
        player.Transaction.Mechanics.GetSettings<ShopSettings>(nameof(ShopSettings)) ?? new();

    public override void Login(Player player, WizardLoginResponse answer) => answer.shop = Show(player);

    /// <summary>Returns all sections of the shop. The day's cards are marked as new only the first time.</summary>
    public static ShopInfo Show(Player player)
    {
        var shop = new ShopInfo
        {
            spell = CardOffers(player),
            chest = ChestOffers(player),
            vip = VipPacks(player),
            gold = new GoldOfferShopInfo(),
        };
        shop.gold.offers.AddRange(
            GoldPacks(player).Select(pack => new GoldOfferInfo { id = pack.Id, goldAmount = pack.GoldAmount }));
        var today = player.Record<DailyCards>();
        shop.spell.hasNewOffers = !today.WasShown;
        today.WasShown = true;
        return shop;
    }

    /// <summary>Returns today's cards. These are the stored offers, so changes to them are saved.</summary>
    public static SpellShopInfo CardOffers(Player player)
    {
        var today = player.Record<DailyCards>();
        if (today.ExpiresAt <= player.Now)
            Draw(today, player);
        var cards = new SpellShopInfo { expireTimestamp = today.ExpiresAt };
        cards.offers.AddRange(today.Offers);
        return cards;
    }

    public static ChestShopInfo ChestOffers(Player player)
    {
        var chests = new ChestShopInfo();
        chests.offers.AddRange(SettingsOf(player).Chests.Select(chest => new ChestOfferInfo
        {
            chestInfo = Chests.Describe(player.Transaction.Mechanics, chest.Type, player.Info.arenaLevel),
            prices = new CurrencyTransaction { hardCurrency = chest.Gems },
        }));
        return chests;
    }

    public static VipShopInfo VipPacks(Player player)
    {
        var packs = new VipShopInfo();
        if (player.Transaction.Mechanics is { VipSettings.Enabled: true, EconomySettings.VipEnabled: true })
        {
            packs.offers.AddRange(SettingsOf(player).VipPacks
                .Select((pack, index) => new VipOfferInfo { id = index, durationDays = pack.Days, priceGems = pack.Gems }));
        }
        return packs;
    }

    public static List<GoldPackage> GoldPacks(Player player) =>
        player.Transaction.Mechanics.EconomySettings?.GoldPackageses ?? [];

    /// <summary>Whether the price that the player has seen is correct.</summary>
    public static bool Costs(CurrencyTransaction price, CurrencyType currency, int amount) =>
        currency == price.ProperCurrency && amount == price.Value(currency);

    /// <summary>
    /// Draws the day's cards before any request can be refused. A refusal would undo the draw, and other cards would be drawn the
    /// next time.
    /// </summary>
    public override long CatchUp(Player player) => CardOffers(player).expireTimestamp;

    private static void Draw(DailyCards today, Player player)
    {
        var cards = Cards.Obtainable(player.Transaction.Mechanics, player.Info.arenaLevel).ToArray();
        player.Transaction.Random.Shuffle(cards);
        var left = cards.ToList();
        today.ExpiresAt = UnixTime.StartOfNextDay(player.Now);
        today.WasShown = false;
        today.Offers.Clear();
        foreach (var slot in SettingsOf(player).Cards)
        {
            if (left.Find(card => card.Rarity == slot.Rarity) is not { } card)
                continue;
            left.Remove(card);
            today.Offers.Add(new SpellOfferInfo
            {
                offerId = ++today.LastOfferId,
                slot = today.Offers.Count,
                spellType = (int)card.SpellType,
                spellCount = slot.Copies,
                prices = new CurrencyTransaction { softCurrency = slot.Gold, hardCurrency = slot.Gems },
            });
        }
    }

    [StoredAs("Shop.Stall")]
    private sealed class DailyCards
    {
        [JsonPropertyName("Until")] public long ExpiresAt;
        [JsonPropertyName("WasShown")] public bool WasShown;

        /// <summary>Each offer gets a new id, so a request with yesterday's id cannot buy one of today's cards.</summary>
        [JsonPropertyName("LastOfferId")] public int LastOfferId;
        [JsonPropertyName("Offers")] public List<SpellOfferInfo> Offers = [];
    }
}
