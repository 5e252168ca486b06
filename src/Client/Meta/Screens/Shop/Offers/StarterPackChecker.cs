using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>Shows what a deal held when no popup of its own does: currencies fly, and the chest opens.</summary>
public class StarterPackChecker : SceneBehaviourProxyEventDispatcher
{
    private const float ChestAnimationDelay = 1f;

    private static ApplicationHeaderController Header => ApplicationHeaderController.Instance!;

    protected override void EngineStart()
    {
        base.EngineStart();
        SafeSubscribe(ShopModel.Instance, ShopModel.TransactionEvent, OnTransactionEvent);
        SafeSubscribe(ShopOffersModel.Instance, ShopOffersModel.SpecialOfferBought, OnShopOfferBought);
        SafeSubscribe(ShopOffersModel.Instance, ShopOffersModel.BuyingFailed, static () => Header.IgnoreWalletModel = false);
    }

    private static void OnTransactionEvent(EventArgs args)
    {
        if (args is not BuyGemsOfferEventArgs { SuccessBuy: true, TokenOffer: not null })
            Header.IgnoreWalletModel = false;
    }

    private static void Throw(CurrencyTransaction gain)
    {
        // A counter takes what flies off its number: one that stands still must be told of the gain first.
        if (Header.IgnoreWalletModel)
        {
            Header.AddGoldAmount(gain.softCurrency);
            Header.AddGemAmount(gain.hardCurrency);
        }
        if (gain.softCurrency > 0)
            FlyingCurrency.ThrowGold(Vector3.Zero, gain.softCurrency);
        if (gain.hardCurrency > 0)
            FlyingCurrency.ThrowGems(Vector3.Zero, gain.hardCurrency);
    }

    private static void OnShopOfferBought(EventArgs args)
    {
        var bought = (SpecialOfferBoughtEvent)args;
        if (BuyOfferConfirmationPopup.WaitsFor(bought.PaymentRewards.dealId))
            return;
        ShopOffersModel.Instance.OnOfferBought(bought.PaymentRewards.dealId);
        // The player may have asked for a battle meanwhile. Then they wait until it is over.
        UserModel.Instance.PostponeReveal(bought.AllRewards);
        PopupScheduler.Instance.ScheduleShowing(() =>
        {
            UserModel.Instance.AwaitReveal(bought.AllRewards);
            Show(bought.PaymentRewards);
        });
    }

    private static void Show(PaymentRewards delivery)
    {
        // No search may begin before the chest is there.
        var release = MainScreenActionMutex.Instance!.Hold();
        foreach (var reward in delivery.rewards)
        {
            if (reward is { type: RewardType.Currency, currencies: { } gain })
                Throw(gain);
        }
        Header.InvokeAfterSeconds(ChestAnimationDelay, () =>
        {
            release();
            Header.IgnoreWalletModel = false;
            Open(delivery.chestRewards);
        });
    }

    private static void Open(ChestRewards? chest)
    {
        if (chest == null)
        {
            PopupScheduler.Instance.NextAction();
            return;
        }
        OpenChestPopup.ShowChestInfonAndRewards(
            ChestUtil.CreateChestInfo(chest.chestType, chest.chestLevel, ChestInfo.ChestState.ReadyChest), chest.contents);
    }
}
