using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;
using Gloamcraft.Server;

namespace Gloamcraft.Game.Tests;

/// <summary>Tests refusals, which can be completely empty messages.</summary>
public sealed class RefusalTests
{
    [Fact]
    public void Empty_refusal_is_reported_and_releases_reserved_currency() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        var run = new DriftRun(play, 1);
        var wallet = WalletModel.Instance;
        var chests = ChestModel.Instance;
        var vip = VipModel.Instance;
        var gift = FreeGiftModel.Instance;
        var victories = VictoryChestModel.Instance;
        var cards = CardModel.Instance;
        var resources = wallet.AllUpgradeItems.Concat<UserResource>([wallet.SoftCurrency, wallet.HardCurrency]).ToList();
        chests.GiveMeFreeChest(ChestType.GoldChest);
        victories.SetState(10, 0);
        var offers = vip.Offers;
        void Upgrade(SpellType type) =>
            cards.UpgradeCard(type, new Price(CurrencyType.Soft, cards.GetSpellDefintion(type)!.GoldUpgradeCost));

        foreach (var (code, model, answer, request, reserves) in new (int, IEventDispatcher, EventType, Action, bool)[]
        {
            (MessageCodeZL.UPGRADE_CARD, wallet, WalletModel.ModelUpdated, () => Upgrade(SpellType.Spell_Arrows), true),
            (MessageCodeZL.UPGRADE_CARD, wallet, WalletModel.ModelUpdated, () => Upgrade(SpellType.SpawnUnit_Archer), true),
            (MessageCodeZL.START_OPENING_CHEST, chests, ChestModel.OpeningChestFailed,
                () => chests.StartOpeningChest(chests.GetSlot(0)!), false),
            (MessageCodeZL.OPEN_CHEST, chests, ChestModel.OpenChestFailed, () => chests.OpenChest(chests.GetSlot(0)!), true),
            (MessageCodeZL.CLAIM_FREE_GIFT, gift, FreeGiftModel.ClaimFreeGiftFailed, gift.ClaimFreeGift, false),
            (Handlers.ClaimVictoryChest.Code, victories, VictoryChestModel.ClaimVictoryChestFailed,
                victories.ClaimVictoryChest, false),
            (MessageCodeZL.BUY_VIP_OFFER, vip, VipModel.OfferListUpdated,
                () => vip.BuyVip(new VipOfferInfo { priceGems = 60 }), true),
        })
        {
            play.FaultInjector.Plan("world", code, FaultKind.Refuse);
            run.Await<EventArgs>(model, answer, () =>
            {
                request();
                Assert.Equal(reserves, resources.Exists(resource => resource.ReservedAmount > 0));
            });
            Assert.All(resources, resource => Assert.Equal(0, resource.ReservedAmount));
        }
        Assert.True(chests.CanOpenBattleOrb && !gift.IsClaiming && !victories.IsClaiming);
        Assert.Equal((10, offers, -1), (victories.VictoryPoints, vip.Offers, vip.LastPackageBoughtIndex));
    });
}
