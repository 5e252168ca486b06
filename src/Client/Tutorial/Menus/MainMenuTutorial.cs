using System.Collections;

namespace Gloamcraft.Client;

/// <summary>A tutorial of the main menu. It may keep the fight button closed until the player has done what it teaches.</summary>
public abstract class MainMenuTutorial : TutorialController
{
    /// <summary>Until the hand comes to a new target.</summary>
    protected const float HandDelay = 0.5f;

    private const float WayBackRotation = 15, FightButtonRotation = 120;

    protected bool fightButtonEnabled = true;

    public override bool CanStartTutorial =>
        NavigationZL.Instance.CurrentScene?.SceneName == ScenesZL.MainMenu.SceneName && !IsTutorialFinished;

    protected static Popup? TopPopup => PopupManager.Instance.TopPopupAddon;
    protected static bool IsOnEditDeck => EditDeckController.Instance.Alive();

    /// <summary>For things of the menu's screens and its bar: nothing lies over them.</summary>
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

    /// <summary>The fight button was clicked while it is closed.</summary>
    protected virtual void OnFightButtonStopped()
    {
    }

    /// <summary>The choice of a wizard was asked for while the fight button is closed.</summary>
    protected virtual void OnWizardSelectionStopped()
    {
    }

    /// <summary>Goes on until it is stopped.</summary>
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

    /// <summary>For a player who has wandered off: out of every popup, and then to the main screen.</summary>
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
