namespace Gloamcraft.Battle;

/// <summary>Draws cards for its caster.</summary>
public partial class DrawNextCardSpell : Spell<DrawNextCardSpellSettings>
{
    // The count is stored at the cast, because two casts in the same tick are both counted before either of them is updated.
    private int count;

    /// <summary>The card that every player can buy with an empty hand draws fewer cards than the deck card.</summary>
    private bool IsForEmptyHand =>
        Settings.AmountForEmptyHand > 0 && Parent != null && Parent == MyWizardPlayer?.Deck.DrawNextCardSpellCard;

    /// <summary>Cards bought with an empty hand do not count for the additional cards of the deck card.</summary>
    public override void Bookmark()
    {
        if (IsForEmptyHand || MyWizardPlayer is not { } player)
            return;
        base.Bookmark();
        count = NumOfTimesCasted(player);
    }

    protected override void OnSettingsInitialized()
    {
        base.OnSettingsInitialized();
        name = "";
    }

    protected override void OnFirstAct()
    {
        MyWizardPlayer?.CardsInHand.AddNewCardsInDeck(
            IsForEmptyHand ? Settings.AmountForEmptyHand : Settings.CardsOfCast(count), true);
        Deactivate();
    }
}

public partial class DrawNextCardSpellSettings : SpellSettings<DrawNextCardSpell>
{
    /// <summary>The number of whole cards per cast. Fractions are added by level.</summary>
    public int AmountOfCards = 1;

    /// <summary>
    /// The number of levels after which each cast draws one more card, or 0 for never. The hand has little space.
    /// </summary>
    [NotStreamed] public int LevelsPerCard;

    /// <summary>
    /// The number of cards drawn when the card is bought with an empty hand. 0 means as many as the card usually draws.
    /// </summary>
    [NotStreamed] public int AmountForEmptyHand;

    /// <summary>The average over several casts. Each level adds a fraction of a card.</summary>
    private NFloat AverageAmount => AmountOfCards + (LevelsPerCard > 0 ? (NFloat)PartsOfCard / LevelsPerCard : NFloat.Zero);

    private int PartsOfCard => LevelsPerCard > 0 ? Level % LevelsPerCard : 0;

    /// <summary>The number of cards for one cast. Fractions are paid out as whole cards, the first of them immediately.</summary>
    /// <param name="count">The number of this cast in the battle, starting with 1.</param>
    public int CardsOfCast(int count) => AmountOfCards + ExtrasUntil(count) - ExtrasUntil(count - 1);

    protected override void OnLevelChanged(LevelInfo level)
    {
        base.OnLevelChanged(level);
        if (LevelsPerCard > 0)
            AmountOfCards = ((DrawNextCardSpellSettings)BaseSettings!).AmountOfCards + level.Level / LevelsPerCard;
    }

    private string AverageText => ((float)AverageAmount).ToString("0.##", BattleTexts.Numbers);

    /// <summary>The text names the possible numbers of cards for one cast. The average is shown as a statistic.</summary>
    protected override object CustomPlaceholder() => PartsOfCard == 0
        ? AmountOfCards.ToStringLookup()
        : BattleTexts.Get("card_info_one_or_other", AmountOfCards, AmountOfCards + 1);

    protected override void CustomUpgradeDiff(List<LevelUpDiff> list, SpellSettings other)
    {
        base.CustomUpgradeDiff(list, other);
        var next = ((DrawNextCardSpellSettings)other).AverageAmount;
        list.Add(next == AverageAmount
            ? LevelUpDiff.DescriptionStat(LevelUpDiffKey.CardsDrawn, AverageText)
            : LevelUpDiff.Float(LevelUpDiffKey.CardsDrawn, AverageAmount, next));
    }

    private int ExtrasUntil(int count) =>
        PartsOfCard == 0 ? 0 : (Math.Max(0, count) * PartsOfCard + LevelsPerCard - 1) / LevelsPerCard;
}
