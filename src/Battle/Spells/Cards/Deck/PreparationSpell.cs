namespace Gloamcraft.Battle;

/// <summary>Makes its caster's next card cheaper. Until then it also holds the level of all their cards down.</summary>
public partial class PreparationSpell : Spell<PreparationSpellSettings>, IModifyCardCost
{
    public override NVector2 ViewPosition => NVector2.zero;

    /// <summary>Only a card of the deck uses the spell up; cards like the recycle bin don't.</summary>
    public bool CanApply(CardInfo card) =>
        card.Owner == Owner && card.SpellType != SpellType && MyWizardPlayer is { } player && player.Deck.CardList.Contains(card);

    public int CardCostModifier(CardInfo card) => CanApply(card) ? Settings.ManaCostReduction : 0;

    /// <summary>Nothing when a card that comes earlier will use the spell up.</summary>
    public int PredictedCardCostModifier(CardInfo card, List<SpellAction> scheduledActions)
    {
        for (var i = 0; i < scheduledActions.Count; i++)
        {
            if (scheduledActions[i].Card is { } earlier && CanApply(earlier))
                return 0;
        }

        return CardCostModifier(card);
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
    /// <summary>Added to the price: a discount is negative.</summary>
    public int ManaCostReduction;

    public int CommonLevel = 5;
    public int RareLevel = 2;
    public int EpicLevel;
    public int LegendaryLevel = -2;

    /// <summary>By the shape shifter's steps; this record's own ones are only shown.</summary>
    public static int LevelFor(CardRarity rarity, int level) => SpawnShapeShifterSpellSettings.LevelFor(rarity, level);

    protected override object CustomPlaceholder() => -ManaCostReduction;

    // Players count levels from 1.
    protected override void CustomUpgradeDiff(List<LevelUpDiff> list, SpellSettings other)
    {
        base.CustomUpgradeDiff(list, other);
        list.Add(LevelUpDiff.Int(LevelUpDiffKey.CommonLevel, Level + CommonLevel + 1, other.Level + CommonLevel + 1));
        list.Add(LevelUpDiff.Int(LevelUpDiffKey.RareLevel, Level + RareLevel + 1, other.Level + RareLevel + 1));
        list.Add(LevelUpDiff.Int(LevelUpDiffKey.EpicLevel, Level + EpicLevel + 1, other.Level + EpicLevel + 1));
        list.Add(LevelUpDiff.Int(
            LevelUpDiffKey.LegendaryLevel, LevelFor(CardRarity.Legendary, Level) + 1,
            LevelFor(CardRarity.Legendary, other.Level) + 1));
    }
}
