using Gloamcraft.Battle;

namespace Gloamcraft.Models;

public static class CurrencyTypeExtensions
{
    /// <summary>A label replaces these placeholders with icons.</summary>
    public const string GoldPlaceholder = "{G}", GemsPlaceholder = "{D}";

    extension(CurrencyType type)
    {
        public string GetSpriteName() => Either(type, "ui_currency_ico_gold", "ui_currency_ico_premium_currency");

        public string GetFlyingSpriteName() => Either(type, "ui_currency_gold_noShadow", "ui_currency_noShadow");

        public string GetHumanReadableName() => NLocalization.Get(Either(type, "currency_name_soft", "currency_name_hard"));

        public string GetCurrencyLabelPlaceholder() =>
            Either(type, GoldPlaceholder, GemsPlaceholder);
    }

    extension(Price price)
    {
        public bool IsPopulated => price.Type != CurrencyType.UndefinedCurrency;

        public bool CanAfford(bool showBuyPopup = false) =>
            WalletModel.Instance.GetCurrency(price.Type).CanAfford(price.Amount, showBuyPopup);

        public void Reserve() => WalletModel.Instance.GetCurrency(price.Type).Reserve(price.Amount);

        public void RemoveFromReservation() => WalletModel.Instance.GetCurrency(price.Type).RemoveFromReservation(price.Amount);
    }

    private static string Either(CurrencyType type, string gold, string gems) => type switch
    {
        CurrencyType.Soft => gold,
        CurrencyType.Hard => gems,
        _ => "",
    };
}
