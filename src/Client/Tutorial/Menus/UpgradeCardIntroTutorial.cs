using System.Collections;

namespace Gloamcraft.Client;

/// <summary>Guides the player from the main screen to the deck editor when a card can be upgraded.</summary>
public sealed class UpgradeCardIntroTutorial : MainMenuTutorial
{
    private const float HandRotation = 135;

    [Authored(Required = true)] private string onFightButtonClickedTitle, onFightButtonClickedDescription;

    public override TutorialType TutorialType => TutorialType.UpgradeCardIntroTutorial;
    public override bool CanStartTutorial => base.CanStartTutorial && !Model.IsTutorialFinished(TutorialType.UpgradeCardTutorial);

    private static NComponent EditDeckButton => MainScreenController.Instance!.EditDeckButton;

    protected override IEnumerator TutorialFlow()
    {
        // The player may upgrade a card without help in the meantime.
        while (CanStartTutorial && (CardModel.Instance.NumberOfUpgradableCardsTotal == 0 || !MainMenuController.IsOnMainScreen))
            yield return null;
        if (CanStartTutorial)
            yield return WaitForEvent(CardModel.Instance, CardModel.CardUpgraded, GuideHandToEditDeckButton);
        EndTutorial();
    }

    /// <summary>The button is at the right edge of the screen, so the hint is shown to its left.</summary>
    protected override void OnFightButtonStopped() => PointRightHint.Show(
        NLocalization.Get(onFightButtonClickedTitle), NLocalization.Get(onFightButtonClickedDescription),
        NComponentPositioningHelper.ToRootSpace(EditDeckButton, NComponentPosition.CenterLeft))
        .CloseStrategy = HintController.CloseStrategy.AnyClick;

    private void GuideHandToEditDeckButton()
    {
        // If the player cannot pay for an upgrade, the battle button must be enabled, because battles are the way to earn gold.
        fightButtonEnabled = UpgradeCardTutorial.GetCardThatIsReadyToBeUpgraded() == null;
        if (IsInView(EditDeckButton))
            ShowHand(EditDeckButton, HandRotation, HandDelay);
        else if (IsOnEditDeck || TopPopup is ChestPopup)
            ShowHand(null, 0, HandDelay);
        else
            GuideHandBack();
    }
}
