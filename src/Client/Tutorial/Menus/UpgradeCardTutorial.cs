using System.Collections;
using System.Linq;
using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>
/// In the deck editor, guides the player to the first upgrade: the card, its button, and the button in its popup.
/// </summary>
public sealed class UpgradeCardTutorial : MainMenuTutorial
{
    private const float CardDelay = 0.1f;

    private HintRenderer? words;

    private static string Subtitle => NLocalization.Get("upgrade_card_tutorial_subtitle");

    /// <summary>While this is true, other tutorials must not move the hand.</summary>
    public static bool IsUpgradingCard { get; private set; }

    public static SpellDefinition? GetCardThatIsReadyToBeUpgraded() =>
        WizardModel.Instance.IsWizardUnlocked(WizardModel.Instance.ActiveWizardType)
            ? CardModel.Instance.UnlockedCards.FirstOrDefault(
                static card => WizardModel.Instance.ActiveWizardType.CanUseSpell(card) && IsReady(card))
            : null;

    public static EditDeckCardRenderer? FindRendereWithReadySpell(NBaseList list)
    {
        for (var i = 0; i < list.DataProvider?.Count; i++)
        {
            if (list.DataProvider[i] is SpellDefinition card && IsReady(card))
                return list.GetRendererForIndex(i) as EditDeckCardRenderer;
        }

        return null;
    }

    protected override IEnumerator TutorialFlow()
    {
        while (GetCardThatIsReadyToBeUpgraded() == null)
            yield return null;
        IsUpgradingCard = true;
        var subtitle = TutorialHintRenderer.ShowSubtitle(Subtitle);
        words = KeepAnchored(
            KeepTranslated(subtitle, static () => new HintWithDescription.DescriptionData { DescriptionText = Subtitle }),
            // On a narrow screen the collection's first row reaches further down and to the right.
            static () => new Vector2(0.66f * Screen.Width, (NScreen.IsSmallAspectRatio ? 0.9f : 0.8f) * Screen.Height));
        yield return WaitForEvent(CardModel.Instance, CardModel.CardUpgraded, GuideHandToUpgrade);
        EndTutorial();
    }

    protected override void OnTutorialEnded()
    {
        base.OnTutorialEnded();
        StopGuiding();
    }

    protected override void EngineDestroy()
    {
        StopGuiding();
        base.EngineDestroy();
    }

    private static bool IsReady(SpellDefinition card) =>
        card.IsReadyToUpgrade && WalletModel.Instance.SoftCurrency.CanAfford(card.GoldUpgradeCost, false);

    private void StopGuiding()
    {
        IsUpgradingCard = false;
        words.OrNull()?.Close();
    }

    private void GuideHandToUpgrade()
    {
        var card = TopPopup is EditDeckController editor ? FindRendereWithReadySpell(editor.DeckList) : null;
        words.OrNull()?.Visible = card != null;
        if (TopPopup is CardInfoPopup popup)
            ShowHand(IfPressable(popup.UpgradeButton), 0, HandDelay);
        else if (card is { Selected: true })
            ShowHand(card.InfoButton, 0, HandDelay);
        else
            ShowHand(card, 0, CardDelay);
    }
}
