namespace Gloamcraft.Client;

/// <summary>Shows all cards side by side, and then moves them to the deck.</summary>
public sealed partial class OrbOpeningPopup : ICheckedContent
{
    private const string EndTrigger = "End";
    private const int MostCardsWithNames = 2;
    private const float TierFade = 0.35f, FlightToDeck = 0.6f, LeanOfFlight = 30;

    /// <summary>Shows the player's number of each kind of upgrade item among the rewards.</summary>
    [Authored(Required = true)] private NList CurrencyList;

    [Authored] private float CardFanOutDuration = 0.3f, CardFanOutDelay = 0.3f;
    [Authored] private float UpgradeItemFanOutDuration = 0.75f, UpgradeItemFanOutDelay;

    private bool showingAllCards;

    /// <summary>The number of cards and counters that are still to be hidden.</summary>
    private int leftToHide;

    private List<OrbOpeningCard> CardRenderers => AllRenderers.FindAll(static card => !card.IsUpgradeItem);

    private static Vector3 DeckPosition => DeckButton?.PivotPosition(0.5f, 0.5f) ?? new Vector3(-0.5f, -0.5f);

    private static NComponent? DeckButton => MainMenuController.IsOnMainScreen
        ? MainScreenController.Instance!.EditDeckButton
        : ApplicationNavigationController.Instance?.HomeScreenButton;

    public void Check(Action<string> report) => cardBackgroundVFX.ExpectParameters(report, EndTrigger);

    private void ShowAllCardsInGrid()
    {
        showingAllCards = true;
        MoveIntoGrid(CardRenderers, CardFanOutDuration, CardFanOutDelay);
        var items = AllRenderers.FindAll(static card => card.IsUpgradeItem);
        CurrencyList.DataProvider = items.ConvertAll(item => WalletModel.Instance.GetUpgradeItem(item.RewardInfo.UpgradeItem!));
        for (var i = 0; i < items.Count; i++)
            FlyIntoStock(items[i], (CurrencyTierRenderer)CurrencyList.GetRendererForIndex(i)!);

        AudioSystem.PostEvent("UI_SPELLUNLOCK_SEQUENCE_CARDS_APPEAR");
        InvokeAfterSeconds(0.25, static () => AudioSystem.PostEvent("UI_SPELLUNLOCK_SEQUENCE_CARDS_DISPLAY"));
        IgnoreTapsFor(settings.ShowAllCardsInGridTapDelay);
    }

    private void MoveIntoGrid(List<OrbOpeningCard> cards, float duration, float delay)
    {
        var layout = Layout;
        for (var i = 0; i < cards.Count; i++)
        {
            var center = layout.GridCenter(i, cards.Count);
            cards[i].MoveIntoGrid(
                cardsHolderGroup.Transform.LocalToWorld.Point(new Vector3(center.x, -center.y)), layout.GridSize(cards.Count),
                cards.Count <= MostCardsWithNames, duration, delay);
        }
    }

    private void FlyIntoStock(OrbOpeningCard item, CurrencyTierRenderer stock)
    {
        var count = item.RewardInfo.Count;
        item.PrepareForFinalLayout();
        stock.Reserve(count);
        item.FlyInto(
            stock.PivotPosition(0.5f, 0.5f), 0, UpgradeItemFanOutDuration, UpgradeItemFanOutDelay, () => stock.Ding(count));
        stock.Alpha = 0;
        FadeAnimator.FadeInDelayed(stock, TierFade, 0.2f);
    }

    private void CloseCards()
    {
        canTap = tapToAddToDeckButton.Visible = false;
        AudioSystem.PostEvent("UI_CURRENCY_SEQUENCE_TAPTOCONTINUE");
        cardBackgroundVFX.SetTrigger(EndTrigger);
        var cards = CardRenderers;
        // The additional 1 stands for this method itself, so that the sequence also ends if there is nothing to wait for.
        leftToHide = cards.Count + CurrencyList.Renderers.Count + 1;
        float delay = 0, gap = 0.08f;
        foreach (var card in cards)
        {
            FlyToDeck(card, delay);
            delay += gap;
            gap *= 0.8f;
        }
        foreach (var stock in CurrencyList.Renderers)
        {
            stock.Alpha = 1;
            FadeAnimator.FadeOutDelayed(stock, TierFade, callback: OnOneHidden);
        }
        OnOneHidden();
    }

    private void FlyToDeck(OrbOpeningCard card, float delay)
    {
        AudioSystem.PostEvent("UI_SPELLUNLOCK_SEQUENCE_CARD_DISAPPEAR");
        card.FlyInto(DeckPosition, LeanOfFlight, FlightToDeck, delay, () =>
        {
            card.Visible = false;
            OnOneHidden();
        });
    }

    private void OnOneHidden()
    {
        if (--leftToHide != 0)
            return;
        AudioSystem.PostEvent("UI_SPELLUNLOCK_SEQUENCE_EXIT");
        Close(forceClose: true);
    }
}
