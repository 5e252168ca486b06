namespace Gloamcraft.Client;

/// <summary>A count of copies that goes up with a ding as new ones arrive.</summary>
public class CardRendererDuplicateCount : CardRendererOwnedLabel
{
    [Authored] public NLabel? DingLabel;
    [Authored] public NComponent? DingSprite;

    public int? DingedAmount { get; private set; }

    /// <summary>Of the first card that it showed.</summary>
    public int? OriginalAmount { get; private set; }

    public override int DisplayedAmount => OriginalAmount + DingedAmount ?? base.DisplayedAmount;

    /// <summary>On whichever counter is on the screen.</summary>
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
