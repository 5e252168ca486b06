namespace Gloamcraft.Client;

/// <summary>The number of copies of a card. It increases with an animation when new copies are added.</summary>
public class CardRendererDuplicateCount : CardRendererOwnedLabel
{
    [Authored] public NLabel? DingLabel;
    [Authored] public NComponent? DingSprite;

    public int? DingedAmount { get; private set; }

    /// <summary>The number for the first card that was shown.</summary>
    public int? OriginalAmount { get; private set; }

    public override int DisplayedAmount => OriginalAmount + DingedAmount ?? base.DisplayedAmount;

    /// <summary>Plays the animation on any visible counter.</summary>
    [ExecutableCommand]
    public static void CardInfoDuplicatesDing(int amount)
    {
        if (FindObjectsOfType<CardRendererDuplicateCount>() is [var counter, ..])
            counter.Ding(amount);
    }

    public void Ding(int amount)
    {
        Visible = true;
        DingedAmount = (DingedAmount ?? 0) + amount;
        if (DingLabel != null)
            WizardEffects.Ding(AmountLabel, DingLabel, DingedAmount.Value, DingSprite);
        UpdateAmount();
    }

    protected override void OnStart()
    {
        base.OnStart();
        DingLabel?.Alpha = 0f;
    }

    protected override void DataChanged()
    {
        OriginalAmount ??= SpellDefinition?.Count;
        base.DataChanged();
    }
}
