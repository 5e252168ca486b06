using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

// A price is only reserved while its request is pending. The amounts change with the next wallet update from the server.
public partial class ShopModel
{
    private readonly HashSet<int> spellOffersBeingBought = [];

    public bool IsBeingBought(int offerId) => spellOffersBeingBought.Contains(offerId);

    public bool CanAffordSpellOffer(SpellOfferInfo offer, bool showPopup) => PriceOf(offer.prices!).CanAfford(showPopup);

    public bool CanAffordToBuyChest(ChestOfferInfo offer, bool showPopup) => PriceOf(offer.prices!).CanAfford(showPopup);

    public void BuySpellOffer(SpellOfferInfo wanted)
    {
        var offerId = wanted.offerId;
        // The offers may have expired while the player was looking at them.
        if (SpellOfferInfos.Find(offer => offer.offerId == offerId) is not { } offer)
        {
            Toaster.ToastLocalized("buy_spell_fail_toast");
            Dispatch(UpdatedSpellOffers);
            Dispatch(BoughtSpellOffer, new BuySpellOfferEventArgs(this, BuyStatus.ExpiredOffer, wanted));
            return;
        }
        spellOffersBeingBought.Add(offerId);
        Dispatch(BuyingSpellOffer);
        var wasBought = offer.bought;
        offer.bought = true;
        var price = PriceOf(offer.prices!);
        price.Reserve();
        var request = new BuySpellOfferRequest { offerId = offerId, currency = price.Type, expectedPrice = price.Amount };
        Handlers.BuySpellOffer.Ask(request, answer =>
        {
            spellOffersBeingBought.Remove(offerId);
            if (answer is { status: BuyStatus.SuccessBuy, spell: { } cards })
            {
                UserModel.Instance.GiveReward(cards);
            }
            else
            {
                offer.bought = wasBought;
                Toaster.ToastLocalized("buy_spell_fail_toast");
                spellOfferInfo = answer.newOffer ?? spellOfferInfo;
                Dispatch(UpdatedSpellOffers);
            }
            price.RemoveFromReservation();
            Dispatch(BoughtSpellOffer, new BuySpellOfferEventArgs(this, answer.status, offer));
        });
    }

    public void BuyChestOffer(ChestOfferInfo offer)
    {
        var price = PriceOf(offer.prices!);
        price.Reserve();
        var request = new BuyChestRequest
        {
            abGroup = chestOfferInfo?.abGroup ?? 0,
            chestType = offer.chestInfo!.type,
            currency = price.Type,
            expectedPrice = price.Amount,
        };
        Handlers.BuyChestOffer.Ask(request, answer =>
        {
            price.RemoveFromReservation();
            if (answer.status != BuyStatus.SuccessBuy)
            {
                chestOfferInfo = answer.newOffer ?? chestOfferInfo;
                Dispatch(ChestOfferUpdated);
            }
            UserModel.Instance.AwaitReveal(answer.rewards);
            Dispatch(OnBuyChestResponse, new BuyChestEventArgs(this, answer.status, answer.rewards));
        });
    }

    public void BuyGoldOffer(GoldPackage pack)
    {
        var price = new Price(CurrencyType.Hard, pack.PriceInGems);
        price.Reserve();
        var request = new BuyGoldRequest { goldAmount = pack.GoldAmount, priceInGems = price.Amount };
        Handlers.BuyGold.Ask(request, answer =>
        {
            price.RemoveFromReservation();
            var isBought = answer.status == BuyStatus.SuccessBuy;
            if (!isBought)
                Toaster.ToastLocalized("buy_gold_fail_message");
            Dispatch(isBought ? BoughtGoldOffer : BoughtGoldFailed);
        });
    }

    public void BuyTokenOffer(TokenOffer offer) => PaymentManagerZl.Instance.Purchase(offer);

    private static Price PriceOf(CurrencyTransaction prices) => new(prices.ProperCurrency, prices.Value(prices.ProperCurrency));
}
