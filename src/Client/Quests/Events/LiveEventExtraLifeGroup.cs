using System.Collections;

namespace Gloamcraft.Client;

/// <summary>The life behind the normal ones, and the offer to buy it.</summary>
public sealed class LiveEventExtraLifeGroup : LiveEventFailRenderer
{
    private const float FoldedScale = 0.01f;

    [Authored(Required = true)] public NGroup BuyExtraLifeGroup;
    [Authored(Required = true)] public ButtonZl LeaveMeAloneButton;
    [Authored(Required = true)] public BuyButton BuyButton;
    [Authored(Required = true)] public AnimationCurve ShowCurve, HideCurve;

    public void Initialize(int currentFails)
    {
        Index = Model.OriginalMaxFails;
        Data = currentFails;
        Fold();
    }

    /// <summary>
    /// Ends when the player has decided, or the event has. A purchase counts once the server's new state is there.
    /// </summary>
    public IEnumerator WannaBuyALife()
    {
        if (!Model.CanBuyExtraLife || BuyExtraLifeGroup.Visible)
            yield break;

        AudioSystem.PostEvent(LiveEventAudio.LossContinue);
        BuyButton.SetPrice(Model.ExtraLifePrice);
        Visible = BuyExtraLifeGroup.Visible = true;
        ScaleOffer(FoldedScale);
        BuyExtraLifeGroup.AddAnimation(ScaleOffer, ShowCurve, () => BuyExtraLifeGroup.Enabled = true);
        while (Model.CanBuyExtraLife && !Model.DeclinedExtraLife)
            yield return null;

        AudioSystem.PostEvent(Model.BoughtExtraLife ? LiveEventAudio.ExtraLifeBought : LiveEventAudio.ExtraLifeDeclined);
        BuyExtraLifeGroup.StopAllAnimations(skipCallback: true);
        BuyExtraLifeGroup.Enabled = false;
        BuyExtraLifeGroup.AddAnimation(ScaleOffer, HideCurve, Fold);
    }

    protected override void OnStart()
    {
        base.OnStart();
        SafeSubscribe(BuyButton, MouseEvents.OnClick, OnBuyButton);
        SafeSubscribe(LeaveMeAloneButton, MouseEvents.OnClick, Model.DeclineExtraLife);
    }

    private static void OnBuyButton()
    {
        if (Model.CanBuyExtraLife && WalletModel.Instance.CanAfford(Model.ExtraLifePrice, showPopup: true))
            Model.BuyExtraLife();
    }

    private void ScaleOffer(float scale) => BuyExtraLifeGroup.ScaleFromCenter(scale);

    private void Fold() => (Visible, BuyExtraLifeGroup.VisibleAndEnabled) = (Model.BoughtExtraLife, false);
}
