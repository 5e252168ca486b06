namespace Gloamcraft.Client;

/// <summary>Shows a new card in large size with its description. The card turns over automatically.</summary>
public sealed class NewCardOpeningPopup : Popup
{
    private const string Path = "UIPrefabs/OrbOpening/NewCardOpeningPopup";

    [Authored(Required = true)] private NGroup holder;
    [Authored] private NComponent? tapToContinue;

    /// <summary>The card of the reveal, which is hidden behind the backdrop meanwhile.</summary>
    private OrbOpeningCard hiddenCard = null!;
    private double canCloseTime;

    public static NewCardOpeningPopup Show(OrbOpeningCard card) =>
        new MenuScope().Backdrop().Open<NewCardOpeningPopup>(Path, popup => popup.Initialize(card));

    public override void PerformDefaultAction()
    {
        if (Clock.RealTime >= canCloseTime)
            Close(forceClose: true);
    }

    /// <summary>
    /// The popup is visible immediately, because its copy replaces a card that was visible in the previous frame.
    /// </summary>
    public override void AnimatePopupOpening(NComponent? originComponent, Action? callback)
    {
        MyComponent.Alpha = 1;
        base.AnimatePopupOpening(originComponent, callback);
    }

    protected override void OnClose()
    {
        base.OnClose();
        hiddenCard.OrNull()?.EndNewCardOpeningAnimation(hideAtOnce: true);
    }

    private void Initialize(OrbOpeningCard card)
    {
        hiddenCard = card;
        canCloseTime = Clock.RealTime + card.Settings.ShowNewCardTapDelay;
        var size = new Vector2(card.Width, card.Height);
        var newCard = OrbOpeningCard.Create(holder, card.Settings, card.RewardInfo.Reward, size, card.CardIndex);
        FitScreen(() =>
        {
            newCard.Resize(card.Width, card.Height);
            newCard.MoveTo(card.Position);
        });
        newCard.StartOpeningAnimation(skipNewCardPopup: true);
        newCard.Enabled = true;
        SafeSubscribe(MyComponent, MouseEvents.OnClick, PerformDefaultAction);
        FadeAnimator.FadeIn(tapToContinue, 0.3f, card.Settings.ShowNewCardTapDelay);
    }
}
