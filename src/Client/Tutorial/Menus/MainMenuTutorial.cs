using System.Collections;

namespace Gloamcraft.Client;

/// <summary>A tutorial of the main menu. It can block the battle button until the player has completed a step.</summary>
public abstract class MainMenuTutorial : TutorialController
{
    /// <summary>The time in seconds until the hand appears at a new target.</summary>
    protected const float HandDelay = 0.5f;

    private const float WayBackRotation = 15, FightButtonRotation = 120;

    protected bool fightButtonEnabled = true;

    public override bool CanStartTutorial =>
        NavigationZL.Instance.CurrentScene?.SceneName == ScenesZL.MainMenu.SceneName && !IsTutorialFinished;

    protected static Popup? TopPopup => PopupManager.Instance.TopPopupAddon;
    protected static bool IsOnEditDeck => EditDeckController.Instance.Alive();

    /// <summary>True if a component of the menu is visible and not covered by a popup or a battle.</summary>
    protected static bool IsInView([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] NComponent? target) =>
        target.Alive() && target.GlobalVisible && !PopupManager.Instance.IsAnyPopupOpened
        && BattleModel.Instance is { IsWaitingForBattle: false, IsActiveBattle: false };

    protected static NComponent? IfPressable(NComponent? button) =>
        button.Alive() && button is { GlobalVisible: true, GlobalIsEnabled: true } ? button : null;

    protected static IEnumerator WaitForAllPopupsClosed()
    {
        while (PopupManager.Instance.IsAnyPopupOpened)
            yield return null;
    }

    protected abstract IEnumerator TutorialFlow();

    /// <summary>Called when the player clicks on the battle button while it is blocked.</summary>
    protected virtual void OnFightButtonStopped()
    {
    }

    /// <summary>Called when the player wants to select a wizard while the battle button is blocked.</summary>
    protected virtual void OnWizardSelectionStopped()
    {
    }

    /// <summary>Runs until it is stopped.</summary>
    protected IEnumerator GuideHandToFightButton(float delay)
    {
        yield return new WaitForSeconds(delay);
        while (true)
        {
            if (MainScreenController.Instance?.FightButton is var button && IsInView(button))
                ShowHand(button, FightButtonRotation, HandDelay);
            else
                GuideHandBack();
            yield return null;
        }
    }

    /// <summary>Guides a player who has opened something else back to the main screen, first out of all popups.</summary>
    protected void GuideHandBack()
    {
        var home = ApplicationNavigationController.Instance?.HomeScreenButton;
        var way = IsInView(home) ? MainMenuController.IsOnMainScreen ? null : home
            : IfPressable(TopPopup?.CloseButton) ?? IfPressable(ApplicationHeaderController.Instance?.BackButton);
        ShowHand(way, WayBackRotation, HandDelay);
    }

    protected override void OnTutorialStarted()
    {
        if (MainScreenController.Instance?.MyComponent is { } screen)
        {
            SafeSubscribe(screen, MainScreenController.BattleStarting, args => Guard(args, OnFightButtonStopped));
            SafeSubscribe(screen, MainScreenController.ChoosingWizard, args => Guard(args, OnWizardSelectionStopped));
        }

        StartRoutine(TutorialFlow());
    }

    protected override void OnTutorialEnded() => HideHand();

    protected override void EngineDestroy()
    {
        HideHand();
        base.EngineDestroy();
    }

    private void Guard(EventArgs args, Action onStopped)
    {
        if (fightButtonEnabled)
            return;
        onStopped();
        args.Consume();
    }
}
