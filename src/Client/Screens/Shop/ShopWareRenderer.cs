namespace Gloamcraft.Client;

/// <summary>A cell of the shop. A tap anywhere on it raises an event that bubbles up to its section.</summary>
public abstract class ShopWareRenderer : NRenderer
{
    [Authored(Required = true)] private BuyButton buyButton;

    public BuyButton BuyButton => buyButton;

    protected abstract EventType Clicked { get; }

    /// <summary>Used in the names of its sounds.</summary>
    protected virtual string SoundName => "CHEST";

    protected override void OnStart()
    {
        base.OnStart();
        SafeSubscribe(this, MouseEvents.OnPress, AudioUtil.OnPress($"UI_SHOP_SELECT_{SoundName}_PRESS"));
        SafeSubscribe(this, MouseEvents.OnClick, OnBuyButtonClicked);
    }

    protected virtual void OnBuyButtonClicked()
    {
        AudioSystem.PostEvent($"UI_SHOP_SELECT_{SoundName}_RELEASE");
        Dispatch(Clicked, new EventArgs(this, true, true));
    }
}
