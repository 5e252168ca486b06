/*
 * Writes the amount, with the goal if wanted, and hides itself for cards that are maxed out.
 */
namespace Gloamcraft.Client;

/// <summary>The number of copies that the player owns and the number needed for the next level.</summary>
public class CardRendererOwnedLabel : BaseCardRenderer
{
    [Authored] public bool IgnoreCardAlreadyFound;
    [Authored] public bool ShowGoal = true;
    [Authored(Required = true)] public NLabel AmountLabel;

    /// <summary>
    /// CardRendererDuplicateCount overrides this to count up from its first amount.
    /// </summary>
    public virtual int DisplayedAmount => SpellDefinition?.Count ?? 0;

    protected override void DataChanged()
    {
        base.DataChanged();
        Visible = SpellDefinition is { IsMaxedOut: false } && (IgnoreCardAlreadyFound || CardAlreadyFound);
        if (Visible)
            UpdateAmount();
    }

    /// <summary>
    /// Checks for a maxed out card again, because the subclass also calls this outside DataChanged;
    /// such a card has no goal to show.
    /// </summary>
    protected void UpdateAmount() => AmountLabel.Label!.Text = ShowGoal && SpellDefinition is { IsMaxedOut: false } card
        ? DisplayedAmount.ToAmountString() + "/" + card.NextBigUpgrade.Cards.ToAmountString()
        : DisplayedAmount.ToAmountString();
}
