namespace Gloamcraft.Client;

/// <summary>One cost of an upgrade, which is a number of items or cards. It is red if the player does not have enough.</summary>
public class UpgradeItemRenderer : NRenderer
{
    [Authored(Required = true)] public NComponent AmountLabel;
    [Authored(Required = true)] public NComponent TierImage;

    public UpgradeItem? UpgradeItem => Data as UpgradeItem;

    protected override void OnStart()
    {
        base.OnStart();
        SafeSubscribe(WalletModel.Instance, WalletModel.ModelUpdated, Refresh);
    }

    protected override void DataChanged()
    {
        base.DataChanged();
        if (Data is UpgradeItemCard cards)
            Show(cards.Amount, "ui_shop_icons_cards", cards.SpellDefinition.HaveEnoughCards);
        else if (Data is UpgradeItem item)
            Show(item.Amount, SpellUpgradeUtil.GetUpgradeCurrencySprite(item), WalletModel.Instance.CanAfford(item));
    }

    private void Show(int amount, string sprite, bool affordable)
    {
        AmountLabel.Label!.Text = amount.ToAmountString();
        AmountLabel.Label.SetColorAndPreserveAlpha(affordable ? Color.White : Game.GeneralSettings!.MissingCurrencyColor);
        TierImage.Sprite!.SpriteName = sprite;
    }
}
