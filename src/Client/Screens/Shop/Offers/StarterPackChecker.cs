using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>
/// Shows the contents of an offer if no other popup does: currencies fly to the header, and the chest is opened.
/// </summary>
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
        // The flying icons are subtracted from the displayed number. A frozen counter does not know the gain yet, so it must be
        // added first.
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
        // If the player has started a battle in the meantime, the rewards are shown after it.
        UserModel.Instance.PostponeReveal(bought.AllRewards);
        PopupScheduler.Instance.ScheduleShowing(() =>
        {
            UserModel.Instance.AwaitReveal(bought.AllRewards);
            Show(bought.PaymentRewards);
        });
    }

    private static void Show(PaymentRewards delivery)
    {
        // This prevents the player from starting the search for a battle before the chest appears.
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
