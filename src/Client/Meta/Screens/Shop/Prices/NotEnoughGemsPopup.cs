using System.Linq;

namespace Gloamcraft.Client;

/// <summary>Says that gold or gems are short, and leads to the shop.</summary>
public static class NotEnoughGemsPopup
{
    /// <summary>The popups that close have given the menu back by then.</summary>
    private const int FramesUntilShop = 5;

    public static void Show(CurrencyType currency)
    {
        var key = currency == CurrencyType.Hard ? "not_enough_gems_popup_" : "not_enough_gold_popup_";
        var info = AlertPopupInfo.OkPopup with
        {
            Title = NLocalization.Get(key + "title"),
            Message = NLocalization.Get(
                key + (MainMenuController.IsOnShopScreen ? "description_already_in_shop" : "description")),
            ConfirmButtonString = NLocalization.Get(key + "confirm_button"),
            CloseVisible = true,
            CancelButtonVisible = false,
        };
        AlertPopup? alert = null;
        alert = AlertPopupUtil.Show(info, button =>
        {
            if (button != PopupButtonType.Confirm)
                return;
            CloseAllBut(alert);
            MainThreadInvoker.InvokeAfterFrames(FramesUntilShop, () =>
            {
                // A popup may have refused to go, and keeps the screen below it.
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
