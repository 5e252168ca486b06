using System.Collections;

namespace Gloamcraft.Client;

/// <summary>Leads from the main screen to the deck editor, once a card can be upgraded.</summary>
public sealed class UpgradeCardIntroTutorial : MainMenuTutorial
{
    private const float HandRotation = 135;

    [Authored(Required = true)] private string onFightButtonClickedTitle, onFightButtonClickedDescription;

    public override TutorialType TutorialType => TutorialType.UpgradeCardIntroTutorial;
    public override bool CanStartTutorial => base.CanStartTutorial && !Model.IsTutorialFinished(TutorialType.UpgradeCardTutorial);

    private static NComponent EditDeckButton => MainScreenController.Instance!.EditDeckButton;

    protected override IEnumerator TutorialFlow()
    {
        // A player may find the way alone meanwhile.
        while (CanStartTutorial && (CardModel.Instance.NumberOfUpgradableCardsTotal == 0 || !MainMenuController.IsOnMainScreen))
            yield return null;
        if (CanStartTutorial)
            yield return WaitForEvent(CardModel.Instance, CardModel.CardUpgraded, GuideHandToEditDeckButton);
        EndTutorial();
    }

    /// <summary>The button stands at the screen's right edge, so the words stand to its left.</summary>
    protected override void OnFightButtonStopped() => PointRightHint.Show(
        NLocalization.Get(onFightButtonClickedTitle), NLocalization.Get(onFightButtonClickedDescription),
        NComponentPositioningHelper.ToRootSpace(EditDeckButton, NComponentPosition.CenterLeft))
        .CloseStrategy = HintController.CloseStrategy.AnyClick;

    private void GuideHandToEditDeckButton()
    {
        // Who cannot pay for an upgrade must be able to fight for the gold.
        fightButtonEnabled = UpgradeCardTutorial.GetCardThatIsReadyToBeUpgraded() == null;
        if (IsInView(EditDeckButton))
            ShowHand(EditDeckButton, HandRotation, HandDelay);
        else if (IsOnEditDeck || TopPopup is ChestPopup)
            ShowHand(null, 0, HandDelay);
        else
            GuideHandBack();
    }
}
