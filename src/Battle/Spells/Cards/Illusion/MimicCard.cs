namespace Gloamcraft.Battle;

/// <summary>
/// Copies each card that its player plays. The copied card is never in the hand itself, but it provides the cost, the picture
/// and the spell.
/// </summary>
public partial class MimicCard(SpellSettings settings, WizardPlayer? wizard) : IHasVfxCard(settings, wizard)
{
    private CardInfo? originalCard;
    private SpellSettings? castSettings;

    public SpellSettings CastSettings => castSettings ?? Settings!;
    public override CardInfo CardInHandInfo => originalCard ?? this;
    public override int ManaCost => originalCard?.ManaCost ?? base.ManaCost;
    public override string Title => originalCard?.Title ?? base.Title;
    public override string Description => originalCard?.Description ?? base.Description;

    /// <summary>The card looks like the copied one only while it is in the hand.</summary>
    public override string SpriteName =>
        originalCard != null && Wizard!.CardsInHand.Cards.Contains(this) ? originalCard.SpriteName : base.SpriteName;

    public override Spell? CreateSpell(NVector2 position, List<Creep>? initialTargets) =>
        originalCard != null ? originalCard.CreateSpell(position, initialTargets) : base.CreateSpell(position, initialTargets);

    public override void OnCardPlayed(CardInfo card)
    {
        base.OnCardPlayed(card);
        if (card == this || card.SpellType == SpellType || card.Settings is DrawNextCardSpellSettings)
            return;
        var level = new LevelInfo(LevelToRarity(card.Rarity), 0, card.SpellType);
        // The upgrade table of a more common card may end below the mimic's level for it.
        level = level.Table?.ClampLevel(level) ?? level;
        if (SettingsProvider.DefaultProvider.SpellSettingFor(card.SpellType, level) is not { } copied)
            return;
        castSettings = copied;
        originalCard = copied.CreateCard(Wizard);
        manaCost = originalCard.OriginalManaCost;
        ViewEvent.Dispatch(originalCard);
    }

    /// <summary>The level at which a card of this rarity is copied.</summary>
    public int LevelToRarity(CardRarity rarity) => LevelToRarity(rarity, LevelInfo.Level);

    /// <summary>The level at which a mimic of the given level copies a card of this rarity.</summary>
    internal static int LevelToRarity(CardRarity rarity, int level) => rarity switch
    {
        CardRarity.Common => level + 6,
        CardRarity.Rare => level + 3,
        _ => level,
    };
}
