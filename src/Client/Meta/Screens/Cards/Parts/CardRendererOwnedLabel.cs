namespace Gloamcraft.Client;

/// <summary>How many copies of a card the player has, and how many its next level takes.</summary>
public class CardRendererOwnedLabel : BaseCardRenderer
{
    [Authored] public bool IgnoreCardAlreadyFound;
    [Authored] public bool ShowGoal = true;
    [Authored(Required = true)] public NLabel AmountLabel;

    public virtual int DisplayedAmount => SpellDefinition?.Count ?? 0;

    protected override void DataChanged()
    {
        base.DataChanged();
        Visible = SpellDefinition is { IsMaxedOut: false } && (IgnoreCardAlreadyFound || CardAlreadyFound);
        if (Visible)
            UpdateAmount();
    }

    protected void UpdateAmount() => AmountLabel.Label!.Text = ShowGoal && SpellDefinition is { IsMaxedOut: false } card
        ? DisplayedAmount.ToAmountString() + "/" + card.NextBigUpgrade.Cards.ToAmountString()
        : DisplayedAmount.ToAmountString();
}
