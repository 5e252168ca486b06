namespace Gloamcraft.Client;

/// <summary>A pack of the store. From its tap until the store has answered a spinner stands in place of its price.</summary>
public class ShopGemsPackRenderer : ShopWareRenderer
{
    public static readonly EventType BuyGemsClicked = EventManager.CreateEventType();

    [Authored(Required = true)] private NComponent packImage;
    [Authored(Required = true)] private NLocalizedLabel title;
    [Authored(Required = true)] private NComponent amountLabel;
    [Authored(Required = true)] private SpinnerZl spinnerZl;

    public TokenOffer TokenOffer => (TokenOffer)Data!;

    protected override EventType Clicked => BuyGemsClicked;

    protected override void OnBuyButtonClicked()
    {
        spinnerZl.Show();
        BuyButton.PriceLabel.Visible = false;
        base.OnBuyButtonClicked();
    }

    protected override void DataChanged()
    {
        base.DataChanged();
        spinnerZl.Hide();
        packImage.Texture!.mainTexture = ShopUtil.GetImage(TokenOffer);
        title.KeyTemplate = $"gems_pack_title_{TokenOffer.ImageId}";
        amountLabel.Label!.Text = "x" + TokenOffer.Amount.ToStringLookup();
        BuyButton.SetPrice(TokenOffer.Price);
        BuyButton.PriceLabel.Visible = true;
    }
}
