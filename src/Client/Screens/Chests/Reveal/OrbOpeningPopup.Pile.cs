using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>The pile of cards. Each tap turns over the next one.</summary>
public sealed partial class OrbOpeningPopup
{
    /// <summary>Cards further down in the pile of turned cards are not drawn.</summary>
    private const int NumberOfFullFrontCards = 3;
    private const float TopWithoutHeader = 120;

    private static readonly Dimension PaddingFromHeader = new(80), PaddingFromBottom = new(25);

    [Authored(Required = true)] private NGroup cardsHolderGroup;
    [Authored(Required = true)] private NComponent tapToAddToDeckButton, tapToTurnLabel;
    [Authored(Required = true)] private StateMachine cardBackgroundVFX;
    [Authored] private float horizontalGapRatio = 0.1f, verticalGapRatio = 0.2f;

    private bool canTap, isOpeningCardAnimation;
    private int openedCards;

    /// <summary>The new card that is currently being presented.</summary>
    private OrbOpeningCard? newCard;

    private RevealLayout Layout => new(
        NScreen.Size, Header?.Height + PaddingFromHeader.ActualValue ?? TopWithoutHeader,
        tapToAddToDeckButton.Height + PaddingFromBottom.ActualValue, new Vector2(horizontalGapRatio, verticalGapRatio));

    private void AddCard(Reward reward)
    {
        var card = OrbOpeningCard.Create(cardsHolderGroup, settings, reward, Layout.PileSize, AllRenderers.Count);
        card.VisibleAndEnabled = false;
        SafeSubscribe(card, CardOpeningAnimations.OpeningFinished, OnCardOpened);
        SafeSubscribe(card, CardOpeningAnimations.OpeningNewFinished, () => newCard = card);
        AllRenderers.Add(card);
    }

    private void ShowPile()
    {
        foreach (var card in AllRenderers)
        {
            card.Visible = true;
            card.Enabled = card.CardIndex == 0;
            card.CardAnimations.StartShowAnimation();
        }
        FitScreen(PlaceCards);
        cardBackgroundVFX.SceneObject.Active = true;
        IgnoreTapsFor(settings.ShowAllCardsInitialDelay);
        FadeAnimator.FadeInDelayed(tapToTurnLabel, FadeInDuration, settings.ShowAllCardsInitialDelay);
    }

    private void PlaceCards()
    {
        foreach (var card in AllRenderers)
        {
            card.Resize(Layout.PileSize.x, Layout.PileSize.y);
            card.MoveTo(Layout.PilePosition);
        }
        if (showingAllCards && leftToHide == 0)
            MoveIntoGrid(CardRenderers, 0, 0);
    }

    private void IgnoreTapsFor(float seconds)
    {
        canTap = false;
        InvokeAfterSeconds(seconds, () => canTap = true);
    }

    private void OnTap()
    {
        if (!canTap)
            return;
        if (newCard != null)
        {
            newCard.EndNewCardOpeningAnimation(hideAtOnce: false);
            newCard = null;
        }
        else if (openedCards < AllRenderers.Count)
        {
            OpenNextCard();
        }
        else if (showingAllCards || AllRenderers.Count < 2)
        {
            CloseCards();
        }
        else
        {
            ShowAllCardsInGrid();
        }
    }

    private void OpenNextCard()
    {
        if (isOpeningCardAnimation)
            return;
        isOpeningCardAnimation = true;
        tapToTurnLabel.Visible = false;
        CardAt(openedCards - 1)?.ShowCardOnly();
        CardAt(openedCards - NumberOfFullFrontCards)?.CardAnimations.DisableFrontMesh();
        CardAt(openedCards + CardOpeningAnimations.NumberOfFullBackCards)?.CardAnimations.EnableFullBackMesh();
        AllRenderers[openedCards].StartOpeningAnimation(skipNewCardPopup: false);
        MyComponent.Dispatch(CardClamingStarted);
    }

    private void OnCardOpened()
    {
        isOpeningCardAnimation = false;
        if (CardAt(++openedCards) is { } next)
        {
            next.Enabled = tapToTurnLabel.Visible = true;
            return;
        }
        AudioSystem.PostEvent("UI_SPELLUNLOCK_SEQUENCE_TAPTOCONTINUE");
        tapToAddToDeckButton.VisibleAndEnabled = true;
    }

    private OrbOpeningCard? CardAt(int index) => index >= 0 && index < AllRenderers.Count ? AllRenderers[index] : null;
}
