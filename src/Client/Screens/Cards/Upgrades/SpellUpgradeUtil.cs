using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>The sprites, colours, names and sounds of upgrade items and their classes.</summary>
public static class SpellUpgradeUtil
{
    public static string GetUpgradeCurrencySprite(UpgradeItem item) =>
        $"currencyItem_{item.ItemClass.LowerName()}_{item.Tier.LowerName()}";

    public static string GetSpriteName(UpgradeCurrencyClass itemClass) => "ui_classIcon_" + itemClass.LowerName();

    public static Color GetColor(UpgradeCurrencyClass itemClass) => Game.GeneralSettings!.ClassColor(itemClass);

    public static string GetLocalizedName(UpgradeCurrencyClass itemClass) => NLocalization.Get("class_" + itemClass.LowerName());

    public static string LocalizedName(UpgradeCurrencyTier tier) => NLocalization.Get($"upgrade_tier_{tier.LowerName()}_name");

    public static string GetFlyStartAudio(UpgradeCurrencyClass itemClass) => FlightSound(itemClass, "START");

    /// <summary>The class Void has no sound of its own for arriving items.</summary>
    public static string GetFlyLand(UpgradeCurrencyClass itemClass) =>
        FlightSound(itemClass == UpgradeCurrencyClass.Void ? UpgradeCurrencyClass.Arcana : itemClass, "LAND");

    public static string GetFlyEnd(UpgradeCurrencyClass itemClass) => FlightSound(itemClass, "END");

    public static UpgradeCurrency ToProto(UpgradeItem item) =>
        new() { amount = item.Amount, tier = item.Tier, upgradeClass = item.ItemClass };

    private static string FlightSound(UpgradeCurrencyClass itemClass, string moment) =>
        itemClass is >= UpgradeCurrencyClass.Void and <= UpgradeCurrencyClass.Arcana
            ? $"UI_CARD_POWERUP_{itemClass.ToString().ToUpperInvariant()}_TOKEN_FLY_{moment}"
            : "";
}
