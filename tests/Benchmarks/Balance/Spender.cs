using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;
using Gloamcraft.Server;
using Gloamcraft.Server.Tests;

namespace Gloamcraft.Benchmarks;

/// <summary>
/// Lets no gems lie: fights in the live events, enters them again for gems, and buys the deals, rare cards and gold that gems
/// pay for. Of the events' battles, too, six of ten are won.
/// </summary>
internal sealed class Spender(Regular regular)
{
    private const string EventResults = "WLWWLW";

    private TestPlayer Player => regular.Player;

    public void PlayDay()
    {
        regular.PlayDay();
        FightEvent();
        BuyDeals();
        BuyCards();
        BuyGold();
    }

    private void FightEvent()
    {
        foreach (var result in EventResults)
        {
            if (Player.Read(player => player.State.liveEventState!.IsFinished(player.Now)))
                Player.Ask(Handlers.ClaimLiveEvent);
            if (!Player.State.liveEventState!.isActive && Player.Ask(Handlers.EnterLiveEvent).status != SimpleStatus.Success)
                return;
            Player.Change(player => UnplayedBattle.Settle(player, result == 'W', BattleType.LiveEventBattle));
        }
    }

    private void BuyDeals()
    {
        while (Player.Read(Deals.Running).Exists(IsBought))
        {
        }

        bool IsBought(SpecialOffer deal) =>
            Player.Ask(Handlers.BuySpecialOffer, new BuySpecialOfferRequest { dealId = deal.DealId }).status
            == SimpleStatus.Success;
    }

    private void BuyCards()
    {
        foreach (var offer in Player.Read(Shop.CardOffers).offers
            .Where(offer => offer is { bought: false, prices.hardCurrency: > 0 }))
        {
            Player.Ask<BuySpellOfferResponse>(MessageCodeZL.BUY_SPELL_OFFER, new BuySpellOfferRequest
            {
                offerId = offer.offerId,
                currency = CurrencyType.Hard,
                expectedPrice = offer.prices!.hardCurrency,
            });
        }
    }

    private void BuyGold()
    {
        foreach (var pack in Player.Read(Shop.GoldPacks).OrderByDescending(pack => pack.GoldAmount))
        {
            Player.Ask(Handlers.BuyGold, new BuyGoldRequest { goldAmount = pack.GoldAmount, priceInGems = pack.PriceInGems });
        }
    }
}
