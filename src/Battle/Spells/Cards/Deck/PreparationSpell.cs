namespace Gloamcraft.Battle;

/// <summary>
/// Reduces the cost of the caster's next card. Until that card is played, it also limits the level of all the caster's cards.
/// </summary>
public partial class PreparationSpell : Spell<PreparationSpellSettings>, IModifyCardCost
{
    public override NVector2 ViewPosition => NVector2.zero;

    /// <summary>Only a card of the deck uses up the spell. Cards such as the recycle bin do not.</summary>
    public bool CanApply(CardInfo card) =>
        card.Owner == Owner && card.SpellType != SpellType && MyWizardPlayer is { } player && player.Deck.CardList.Contains(card);

    public int CardCostModifier(CardInfo card) => CanApply(card) ? Settings.ManaCostReduction : 0;

    /// <summary>Returns 0 if another card will use up the spell: one that was scheduled after it, but before this card.</summary>
    public int PredictedCardCostModifier(CardInfo card, List<SpellAction> scheduledActions)
    {
        var isUsedUp = false;
        for (var i = 0; i < scheduledActions.Count && scheduledActions[i].Card != card; i++)
        {
            var earlier = scheduledActions[i];
            isUsedUp = earlier.Spell != this && (isUsedUp || earlier.Card is { } other && CanApply(other));
        }

        return isUsedUp ? 0 : CardCostModifier(card);
    }

    public int MaxCardLevel(CardInfo card) => PreparationSpellSettings.LevelFor(card.Rarity, LevelInfo.Level);

    public override void OnCardPlayed(CardInfo card)
    {
        base.OnCardPlayed(card);
        if (CanApply(card))
            Deactivate();
    }
}

public partial class PreparationSpellSettings : SpellSettings<PreparationSpell>
{
    /// <summary>Added to the cost, so a discount is negative.</summary>
    public int ManaCostReduction;

    public int CommonLevel = 5;
    public int RareLevel = 2;
    public int EpicLevel;
    public int LegendaryLevel = -2;

    /// <summary>Uses the level steps of the Shape Shifter. The steps in this record are only displayed.</summary>
    public static int LevelFor(CardRarity rarity, int level) => SpawnShapeShifterSpellSettings.LevelFor(rarity, level);

    protected override object CustomPlaceholder() => -ManaCostReduction;

    protected override void CustomUpgradeDiff(List<LevelUpDiff> list, SpellSettings other)
    {
        base.CustomUpgradeDiff(list, other);
        SpawnShapeShifterSpellSettings.AppendLevels(list, Level, other.Level, CommonLevel, RareLevel, EpicLevel);
    }
}
