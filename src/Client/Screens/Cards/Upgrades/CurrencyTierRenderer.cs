using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>The player's number of one upgrade item. Items that are still flying to it are not counted yet.</summary>
public class CurrencyTierRenderer : NRenderer
{
    [Authored] public NComponent? TierName;
    [Authored(Required = true)] public NLabel AmountLabel;
    [Authored(Required = true)] public NComponent TierSprite;
    [Authored(Required = true)] public NLabel AmountLabelDing;

    public UpgradeItem? UpgradeItem { get; private set; }

    public int IncomingAmount { get; private set; }

    public void Reserve(int amount)
    {
        IncomingAmount += amount;
        UpdateAmount();
    }

    /// <summary>Called when reserved items have arrived.</summary>
    public void Ding(int amount)
    {
        WizardEffects.Ding(AmountLabel, AmountLabelDing, amount, TierSprite);
        IncomingAmount -= amount;
        UpdateAmount();
    }

    public void UpdateAmount()
    {
        if (UpgradeItem != null)
            AmountLabel.Label!.Text = (UpgradeItem.Amount - IncomingAmount).ToAmountString();
    }

    protected override void DataChanged()
    {
        base.DataChanged();
        UpgradeItem = Data is UpgradeCurrency sent
            ? new UpgradeItem(sent.upgradeClass, sent.tier, sent.amount)
            : Data as UpgradeItem;
        if (UpgradeItem == null)
            return;
        TierSprite.Sprite!.SpriteName = SpellUpgradeUtil.GetUpgradeCurrencySprite(UpgradeItem);
        TierName?.Label!.Text = SpellUpgradeUtil.LocalizedName(UpgradeItem.Tier);
        UpdateAmount();
    }
}
