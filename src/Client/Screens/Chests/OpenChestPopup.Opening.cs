using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>The actions of the main button and the handling of their results.</summary>
public sealed partial class OpenChestPopup
{
    private void OnButtonClicked()
    {
        AudioSystem.PostEvent("UI_OPENCHEST_BUTTON_RELEASE");
        if (chestAction == ChestAction.Buy)
            Buy(chestOfferInfo!);
        else if (CanStartTimer)
            StartTimer();
        else if (Chests.CanAfford(chestInfo, out _, showPopup: true))
            OpenChest();
    }

    private void StartTimer()
    {
        Chests.StartOpeningChest(chestInfo);
        // The server would refuse a second request to start the timer.
        openChestButton.Enabled = false;
    }

    private void OnTimerStarted(EventArgs args)
    {
        if (args is not ChestModel.ChestStateChangedEvent started)
            return;
        // The timer of another chest may have been started before this popup was opened.
        if (started.Chest.slot != chestInfo.slot)
        {
            InitChestOpen();
            return;
        }
        chestInfo = started.Chest;
        InitChestOpen();
        AudioSystem.PostEvent("UI_CHESTUNLOCK_TIMER_START");
        Close(forceClose: true);
    }

    private void Buy(ChestOfferInfo offer)
    {
        if (!ShopModel.Instance.CanAffordToBuyChest(offer, showPopup: true))
            return;
        BeginOpening();
        SafeSubscribe(ShopModel.Instance, ShopModel.OnBuyChestResponse, OnBought);
        ShopModel.Instance.BuyChestOffer(offer);
    }

    private void OnBought(EventArgs args)
    {
        if (args is BuyChestEventArgs { BuyStatus: BuyStatus.SuccessBuy, Rewards: { Count: > 0 } rewards })
            Reveal(rewards);
        else
            CloseWithToast("buy_chest_popup_fail_to_buy_toast");
    }

    private void OpenChest()
    {
        BeginOpening();
        if (KnowsRewards)
            Reveal(chestRewards!);
        else
            Chests.OpenChest(chestInfo);
    }

    private void OnChestOpened(EventArgs args)
    {
        if (args is RewardsEventArgs { Rewards: { Count: > 0 } rewards })
            Reveal(rewards);
        else
            CloseWithToast("open_chest_failed_message");
    }

    private void BeginOpening()
    {
        IsOpen = true;
        PreventClosing();
        MenuScope.Of(this).FreezeWallet();
        chest3D?.OpenChest();
    }

    /// <summary>
    /// Prevents the popup from being closed, because the cards would not be shown then. Holding the mutex disables the
    /// counters in the header, which would also close it.
    /// </summary>
    private void PreventClosing()
    {
        isOpeningChest = true;
        openChestButton.Enabled = false;
        CloseButton?.Enabled = false;
        Header?.HideBackButton();
        MenuScope.Of(this).HoldAction();
    }
}
