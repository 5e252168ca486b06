using System.Globalization;

namespace Gloamcraft.Battle;

/// <summary>Draws cards for its caster.</summary>
public partial class DrawNextCardSpell : Spell<DrawNextCardSpellSettings>
{
    // Known from the cast on: two of one tick act after both.
    private int count;

    /// <summary>What every player can buy with an empty hand is not as good as the card of a deck.</summary>
    private bool IsForEmptyHand =>
        Settings.AmountForEmptyHand > 0 && Parent != null && Parent == MyWizardPlayer?.Deck.DrawNextCardSpellCard;

    /// <summary>The empty hand's purchases don't use up what the deck's card draws on top.</summary>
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
    /// <summary>Whole cards; parts of one come on top.</summary>
    public int AmountOfCards = 1;

    /// <summary>After how many levels each cast draws one card more; 0 for never. A hand has little room.</summary>
    [NotStreamed] public int LevelsPerCard;

    /// <summary>How many cards the empty hand buys; 0 for as many as the card draws.</summary>
    [NotStreamed] public int AmountForEmptyHand;

    /// <summary>Over several casts. Each level adds its part of a card.</summary>
    private NFloat AverageAmount => AmountOfCards + (LevelsPerCard > 0 ? (NFloat)PartsOfCard / LevelsPerCard : NFloat.Zero);

    private int PartsOfCard => LevelsPerCard > 0 ? Level % LevelsPerCard : 0;

    /// <summary>Parts of a card are paid out in whole ones, the first of them at once.</summary>
    /// <param name="count">1 for the first cast of the battle.</param>
    public int CardsOfCast(int count) => AmountOfCards + ExtrasUntil(count) - ExtrasUntil(count - 1);

    protected override void OnLevelChanged(LevelInfo level)
    {
        base.OnLevelChanged(level);
        if (LevelsPerCard > 0)
            AmountOfCards = ((DrawNextCardSpellSettings)BaseSettings!).AmountOfCards + level.Level / LevelsPerCard;
    }

    protected override object CustomPlaceholder() => ((float)AverageAmount).ToString("0.##", CultureInfo.CurrentCulture);

    protected override void CustomUpgradeDiff(List<LevelUpDiff> list, SpellSettings other)
    {
        base.CustomUpgradeDiff(list, other);
        var next = ((DrawNextCardSpellSettings)other).AverageAmount;
        list.Add(next == AverageAmount
            ? LevelUpDiff.DescriptionStat(LevelUpDiffKey.CardsDrawn, (string)CustomPlaceholder())
            : LevelUpDiff.Float(LevelUpDiffKey.CardsDrawn, AverageAmount, next));
    }

    private int ExtrasUntil(int count) =>
        PartsOfCard == 0 ? 0 : (Math.Max(0, count) * PartsOfCard + LevelsPerCard - 1) / LevelsPerCard;
}
