using System.Linq;

namespace Gloamcraft.Client;

/// <summary>Informs the player that there is not enough gold or gems, and offers to open the shop.</summary>
public static class NotEnoughGemsPopup
{
    /// <summary>Only some servers offer gem packs.</summary>
    public const string NoneSoldKey = "not_enough_gems_popup_description_none_sold";

    /// <summary>After this number of frames, the closing popups have restored the menu.</summary>
    private const int FramesUntilShop = 5;

    public static void Show(CurrencyType currency)
    {
        var key = currency == CurrencyType.Hard ? "not_enough_gems_popup_" : "not_enough_gold_popup_";
        var isSold = currency != CurrencyType.Hard || ShopModel.Instance.HasGemsOffers;
        var info = AlertPopupInfo.OkPopup with
        {
            Title = NLocalization.Get(key + "title"),
            Message = NLocalization.Get(
                !isSold ? NoneSoldKey
                : key + (MainMenuController.IsOnShopScreen ? "description_already_in_shop" : "description")),
            CloseVisible = true,
            CancelButtonVisible = false,
        };
        if (isSold)
            info.ConfirmButtonString = NLocalization.Get(key + "confirm_button");
        AlertPopup? alert = null;
        alert = AlertPopupUtil.Show(info, button =>
        {
            if (button != PopupButtonType.Confirm || !isSold)
                return;
            CloseAllBut(alert);
            MainThreadInvoker.InvokeAfterFrames(FramesUntilShop, () =>
            {
                // A popup may have refused to close. It then keeps the current screen.
                if (!PopupManager.Instance.IsAnyPopupOpened)
                    NavigateToShop(currency);
            });
        });
    }

    private static void CloseAllBut(Popup? alert)
    {
        foreach (var open in PopupManager.Instance.OpenedPopups.Reverse().ToList())
        {
            if (open.OrNull()?.GetComponent<Popup>() is { } popup && popup != alert)
                popup.Close(forceClose: true);
        }
    }

    private static void NavigateToShop(CurrencyType currency)
    {
        if (currency == CurrencyType.Soft)
            MainMenuController.Instance?.NavigateToBuyGold();
        else if (currency == CurrencyType.Hard)
            MainMenuController.Instance?.NavigateToBuyGems();
    }
}
