namespace Gloamcraft.Battle;

/// <summary>Draws cards for its caster.</summary>
public partial class DrawNextCardSpell : Spell<DrawNextCardSpellSettings>
{
    protected override void OnSettingsInitialized()
    {
        base.OnSettingsInitialized();
        name = "";
    }

    protected override void OnFirstAct()
    {
        MyWizardPlayer?.CardsInHand.AddNewCardsInDeck(Settings.AmountOfCards, true);
        Deactivate();
    }
}

public partial class DrawNextCardSpellSettings : SpellSettings<DrawNextCardSpell>
{
    public int AmountOfCards = 1;

    /// <summary>After how many levels one card more is drawn; 0 for never. A hand has little room.</summary>
    [NotStreamed] public int LevelsPerCard;

    protected override void OnLevelChanged(LevelInfo level)
    {
        base.OnLevelChanged(level);
        if (LevelsPerCard > 0)
            AmountOfCards = ((DrawNextCardSpellSettings)BaseSettings!).AmountOfCards + level.Level / LevelsPerCard;
    }

    protected override object CustomPlaceholder() => AmountOfCards;

    protected override void CustomUpgradeDiff(List<LevelUpDiff> list, SpellSettings other)
    {
        base.CustomUpgradeDiff(list, other);
        Append(list, LevelUpDiffKey.CardsDrawn, AmountOfCards, ((DrawNextCardSpellSettings)other).AmountOfCards);
    }
}
