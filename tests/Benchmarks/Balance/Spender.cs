/*
 * Plays a day through the wrapped Regular, then spends what that day leaves on the same
 * TestPlayer. Live event battles come first, then special offers, then card offers, and gold packs
 * last if an upgrade needs gold.
 */
using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;
using Gloamcraft.Server;
using Gloamcraft.Server.Tests;

namespace Gloamcraft.Benchmarks;

/// <summary>
/// Spends all gems and gold: enters live events repeatedly, buys special offers and rare cards, and buys gold or more cards as
/// needed. Wins six of ten battles in live events, too.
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
        // This is decided before any cards are bought. While an upgrade that costs gold is
        // waiting, BuyCards takes only offers in hard currency, so the gold stays available.
        var needsGold = Player.Read(player => player.State.cards.ConvertAll(card => new SpellDefinition(card)))
            .Exists(card => card is { HaveEnoughCards: true, GoldUpgradeCost: > 0 });
        BuyCards(alsoForGold: !needsGold);
        if (needsGold)
            BuyGold();
    }

    private void FightEvent()
    {
        foreach (var result in EventResults)
        {
            // A finished event is claimed before isActive is checked, so the remaining letters can
            // go to a new entry. A refused entry ends the day's event battles.
            if (Player.Read(player => player.State.liveEventState!.IsFinished(player.Now)))
                Player.Ask(Handlers.ClaimLiveEvent);
            if (!Player.State.liveEventState!.isActive && Player.Ask(Handlers.EnterLiveEvent).status != SimpleStatus.Success)
                return;
            Player.Change(player => UnplayedBattle.Settle(player, result == 'W', BattleType.LiveEventBattle));
        }
    }

    private void BuyDeals()
    {
        // Each success stops Exists and reads the running deals again. The loop ends only when a
        // whole pass buys nothing.
        while (Player.Read(Deals.Running).Exists(IsBought))
        {
        }

        bool IsBought(SpecialOffer deal) =>
            Player.Ask(Handlers.BuySpecialOffer, new BuySpecialOfferRequest { dealId = deal.DealId }).status
            == SimpleStatus.Success;
    }

    private void BuyCards(bool alsoForGold)
    {
        foreach (var offer in Player.Read(Shop.CardOffers).offers
            .Where(offer => !offer.bought && (alsoForGold || offer.prices!.ProperCurrency == CurrencyType.Hard)))
        {
            Player.Ask<BuySpellOfferResponse>(MessageCodeZL.BUY_SPELL_OFFER, new BuySpellOfferRequest
            {
                offerId = offer.offerId,
                currency = offer.prices!.ProperCurrency,
                expectedPrice = (int)offer.prices!.Value(offer.prices!.ProperCurrency),
            });
        }
    }

    private void BuyGold()
    {
        // Each pack is tried once, largest first. A refusal is ignored, because a smaller pack may
        // still be affordable.
        foreach (var pack in Player.Read(Shop.GoldPacks).OrderByDescending(pack => pack.GoldAmount))
        {
            Player.Ask(Handlers.BuyGold, new BuyGoldRequest { goldAmount = pack.GoldAmount, priceInGems = pack.PriceInGems });
        }
    }
}
