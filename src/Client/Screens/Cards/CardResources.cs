/*
 * Turns cards, rarities and upgrade items into resource paths, sprite names, texts and colours.
 * Textures are loaded through NResources from paths built here, while big frames and colours come
 * from the rarity settings of the game. Several rarity methods first ask IsKnown and return an
 * empty string or null for values outside its range.
 */
using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>The pictures, sprites, texts and colours of cards, rarities and upgrade items.</summary>
public static class CardResources
{
    /// <summary>Shown instead of a hidden card.</summary>
    public const string LockedCard = "card-locked";

    public const string CardBack = "card-back";
    public const string SpellFolder = "UITextures/SpellCards/";

    /// <summary>
    /// Read from the game settings at each access, so the settings must be loaded before a member
    /// that uses it is called.
    /// </summary>
    public static SpellProgressMechanicsSettings Rarities => Game.Settings.SpellProgressSettings!;

    public static Texture? LockedCardTexture => SpellTexture(LockedCard);

    public static Texture? SpellTexture(string spriteName) => NResources.Load<Texture>(SpellFolder + spriteName);

    public static Texture? SpellTexture(SpellSettings? settings) => settings == null ? null : SpellTexture(settings.SpriteName);

    /// <summary>
    /// There is no IsKnown check here, so the rarity settings must be able to handle the given
    /// value.
    /// </summary>
    public static Texture? BigFrameTexture(CardRarity rarity) =>
        NResources.Load<Texture>("UITextures/CardUpgrade/" + Rarities.GetBigCardFrame(rarity));

    /// <summary>Always returns the frame for common cards, because the callers show the rarity in another way.</summary>
    public static Texture? BigFrameTexture(SpellSettings? settings) =>
        settings == null ? null : BigFrameTexture(CardRarity.Common);

    /// <summary>
    /// The file name ends in the numeric value of the tier, so renumbering the enum changes which
    /// file is loaded. Tiers outside Small to Large give null.
    /// </summary>
    public static Texture? UpgradeItemTexture(UpgradeItem item) =>
        item.Tier is >= UpgradeCurrencyTier.Small and <= UpgradeCurrencyTier.Large
            ? NResources.Load<Texture>($"UITextures/UpgradeItems/currencyItem_{item.ItemClass.LowerName()}_tier{(int)item.Tier}")
            : null;

    public static string LocalizationKey(CardRarity rarity) => IsKnown(rarity) ? "card_rarity_" + rarity.LowerName() : "";

    public static string LocalizedString(CardRarity rarity) => IsKnown(rarity) ? NLocalization.Get(LocalizationKey(rarity)) : "";

    public static string? GetSpriteIcon(CardRarity rarity) => IsKnown(rarity) ? "ui_rankIcon_" + rarity.LowerName() : null;

    /// <summary>
    /// The names are written out because they do not follow the enum: Legendary uses "Legend".
    /// </summary>
    public static string GetRewardSpriteIcon(CardRarity rarity) => rarity switch
    {
        CardRarity.Epic => "ui_cardIcon_rarityEpic_reward",
        CardRarity.Legendary => "ui_cardIcon_rarityLegend_reward",
        _ => "",
    };

    public static Color ToColor(CardRarity rarity) => Rarities.GetColorForRarity(rarity);

    /// <summary>
    /// Compares by numeric order, so Common must stay the lowest and Legendary the highest of the
    /// supported rarities.
    /// </summary>
    private static bool IsKnown(CardRarity rarity) => rarity is >= CardRarity.Common and <= CardRarity.Legendary;
}
