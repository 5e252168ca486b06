/*
 * Answers what a card's rarity implies: its colour, its frame names and its number of copies in a
 * deck. The frame methods join a prefix with the name that FrameOf picks, while colour and copy
 * limit come from searches in lists where the first match wins. The upgrade classes at the end
 * keep costs by rarity and are searched in the same way.
 */
namespace Gloamcraft.Battle;

/// <summary>The properties of each card rarity: colour, frames, and how many copies a deck may hold.</summary>
public partial class SpellProgressMechanicsSettings : SerializableSettings
{
    public List<CardRarityInfoSettings> cardRarities = new();
    public List<DeckDuplicate> DeckDuplicates = new();
    public string? commonCardFrame;
    public string? rareCardFrame;
    public string? epicCardFrame;
    public string? legendaryCardFrame;
    public string? fullCardFramePrefix;
    public string? baseFrameSufix;
    public string? thumbnailLevelBGPrefix;
    public string? BigCardFramePrefix;

    public List<CardRarityInfoSettings> CardRarities => cardRarities;

    /// <summary>White for a rarity that has no settings.</summary>
    public Color GetColorForRarity(CardRarity rarity) => cardRarities.Find(info => info.Type == rarity)?.Color ?? Color.White;

    /// <summary>
    /// A null prefix or frame name joins as empty text, so missing settings give a shortened name
    /// and no exception.
    /// </summary>
    public string GetFullCardFrame(CardRarity rarity) => fullCardFramePrefix + FrameOf(rarity);

    public string GetBigCardFrame(CardRarity rarity) => BigCardFramePrefix + FrameOf(rarity);

    public string GetThumbnailLevelBackground(CardRarity rarity) => thumbnailLevelBGPrefix + FrameOf(rarity);

    public string GetFullCardFrameBase() => fullCardFramePrefix + baseFrameSufix;

    /// <summary>
    /// Goes from the card to its rarity and then to the limit for that rarity, so cards of equal
    /// rarity share one limit. A rarity without an entry yields 0, which means no copies, not
    /// unlimited ones. A card type without settings throws.
    /// </summary>
    public int MaxNumOfDuplicatesInDeck(SpellType spellType)
    {
        var rarity = SpellTypeUtil.SpellSettings(spellType)!.Rarity;
        return DeckDuplicates.Find(duplicate => duplicate.CardRarity == rarity)?.Amount ?? 0;
    }

    /// <summary>
    /// Common is the fallback, so a rarity added to the enum uses the common frame until it gets
    /// its own case.
    /// </summary>
    private string? FrameOf(CardRarity rarity) => rarity switch
    {
        CardRarity.Legendary => legendaryCardFrame,
        CardRarity.Epic => epicCardFrame,
        CardRarity.Rare => rareCardFrame,
        _ => commonCardFrame,
    };
}

[ShouldBeSerializedForBattleValidator]
public partial class CardRarityInfoSettings
{
    public CardRarity Type;
    public int MaxLevel;
    public Color Color;
}

/// <summary>How many copies of one card a deck may hold.</summary>
[ShouldBeSerializedForBattleValidator]
public partial class DeckDuplicate
{
    public CardRarity CardRarity;
    public int Amount;
}

[ShouldBeSerializedForBattleValidator]
public partial class CardUpgrade
{
    /// <summary>
    /// The 4 is only initial capacity; the list starts empty and can grow beyond it.
    /// </summary>
    public List<OneCardUpgrade> OneCardUpgrades = new(4);

    /// <summary>
    /// Null if the list has no entry for the rarity, so callers must check before reading a cost.
    /// </summary>
    public OneCardUpgrade? GetUpgrade(CardRarity rarity) => OneCardUpgrades.Find(upgrade => upgrade.CardRarity == rarity);
}

[ShouldBeSerializedForBattleValidator]
public partial class OneCardUpgrade
{
    public CardRarity CardRarity;
    public int UpgradeCost;
    public int NumOfCards;
}
