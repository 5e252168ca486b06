/*
 * Runs the offer of one more life as a routine that the caller waits for. Initialize sets the
 * resting state; WannaBuyALife then unfolds the offer and polls the model each frame. The two
 * buttons only change the model, and that change ends the wait. Fold restores the resting state
 * once the closing animation is over.
 */
using System.Collections;
using System.Linq;

namespace Gloamcraft.Client;

/// <summary>The additional life after the normal ones, and the offer to buy it.</summary>
public sealed class LiveEventExtraLifeGroup : LiveEventFailRenderer
{
    private const string OwnedSprite = "ui_liveEvent_life", OfferedSprite = "ui_liveEvent_offered";
    private const float FoldedScale = 0.01f, ShadeSeconds = 0.25f;

    [Authored(Required = true)] public NGroup BuyExtraLifeGroup;
    [Authored(Required = true)] public ButtonZl LeaveMeAloneButton;
    [Authored(Required = true)] public BuyButton BuyButton;
    [Authored(Required = true)] public AnimationCurve ShowCurve, HideCurve;

    /// <summary>Covers the whole page while the offer is shown, so that nothing else can be clicked.</summary>
    [Authored(Required = true)] private NGroup offer;
    [Authored(Required = true)] private NComponent heart;
    [Authored(Required = true)] private NList lostLives;
    [Authored(Required = true)] private NLocalizedLabel keptWins;

    public void Initialize(int currentFails)
    {
        // Indices start at 0, so with 3 normal lives this one has index 3 and is crossed out from
        // the fourth fail on. It is set before Data because Filled compares the two.
        Index = Model.OriginalMaxFails;
        Data = currentFails;
        Fold();
    }

    /// <summary>
    /// Ends when the player has decided or the event is over. A purchase is complete when the server's new state arrives.
    /// </summary>
    public IEnumerator WannaBuyALife()
    {
        if (!Model.CanBuyExtraLife || offer.Visible)
            yield break;

        AudioSystem.PostEvent(LiveEventAudio.LossContinue);
        BuyButton.SetPrice(Model.ExtraLifePrice);
        // Each entry is the number of used lives, not an index: 3 fails with 3 lives give 3, 3, 3.
        lostLives.DataProvider = Enumerable.Repeat(Model.CurrentFails, Model.OriginalMaxFails).ToList();
        keptWins.LocalizationMethod = static () => Model.CurrentProgress == 0
            ? NLocalization.Get("live_event_extra_life_first_win")
            : NLocalization.Get("live_event_extra_life_description", [Model.CurrentProgress.ToStringLookup()]);
        Visible = offer.VisibleAndEnabled = true;
        heart.Sprite!.SpriteName = OfferedSprite;
        offer.Alpha = 0;
        offer.AddAnimation01(part => offer.Alpha = part, ShadeSeconds);
        // Keeps the buttons from reacting until the offer has unfolded.
        BuyExtraLifeGroup.Enabled = false;
        ScaleOffer(FoldedScale);
        BuyExtraLifeGroup.AddAnimation(ScaleOffer, ShowCurve, () => BuyExtraLifeGroup.Enabled = true);
        // A purchase or the end of the event makes CanBuyExtraLife false; declining sets the other
        // flag.
        while (Model.CanBuyExtraLife && !Model.DeclinedExtraLife)
            yield return null;

        AudioSystem.PostEvent(Model.BoughtExtraLife ? LiveEventAudio.ExtraLifeBought : LiveEventAudio.ExtraLifeDeclined);
        // The event can end while the offer is still unfolding. Skipping the callback keeps it
        // from enabling the buttons again.
        BuyExtraLifeGroup.StopAllAnimations(skipCallback: true);
        BuyExtraLifeGroup.Enabled = false;
        offer.StopAllAnimations(skipCallback: true);
        offer.AddAnimation01(part => offer.Alpha = 1 - part, ShadeSeconds);
        // The routine ends here without waiting for this animation, so the caller continues while
        // the offer is still closing.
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

    private void Fold()
    {
        Visible = Model.BoughtExtraLife;
        offer.VisibleAndEnabled = false;
        heart.Sprite!.SpriteName = Model.BoughtExtraLife ? OwnedSprite : OfferedSprite;
    }
}
