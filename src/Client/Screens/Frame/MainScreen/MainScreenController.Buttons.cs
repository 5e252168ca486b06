namespace Gloamcraft.Client;

/// <summary>The actions of the main screen's buttons.</summary>
public sealed partial class MainScreenController
{
    private static void SearchForBattle() => Begin(BattleModel.Instance.SearchForMultiplayerBattle);

    /// <summary>The menu stays clickable until the battle's first screen is loaded.</summary>
    private static void Begin(Func<bool> startBattle)
    {
        if (ActionFlag.CanAcquireMutex && startBattle())
            ActionFlag.TryAcquireMutex();
    }

    /// <summary>Warns once per login that the next chest would be lost.</summary>
    private static void WarnOfFullSlots()
    {
        UserPlayerPrefs.ChestSlotsFull.SetInt(1);
        ChestModel.Instance.ChestSlotFullNotificationShown = true;
        var warning = AlertPopupInfo.CancelConfirmPopup with
        {
            Title = NLocalization.Get("chest_slot_full_popup_title"),
            Message = NLocalization.Get("chest_slot_full_popup_description"),
            CancelButtonString = NLocalization.Get("chest_slot_full_popup_cancel_button"),
            ConfirmButtonString = NLocalization.Get("chest_slot_full_popup_ok_button"),
        };
        AlertPopupUtil.Show(warning, answer =>
        {
            if (answer == PopupButtonType.Confirm)
                SearchForBattle();
        });
    }

    private void SubscribeToButtons()
    {
        Subscribe(FightButton, "UI_NAV_BUTTON_BATTLE_PRESS", Fight);
        Subscribe(EditDeckButton, "UI_WIZARDSELECTION_ENTER_PRESS", EditDeck);
        Subscribe(LiveEventButton.GetComponent<NComponent>()!, "UI_LIVEEVENT_ENTER_PRESS", OpenLiveEvent);
        SafeSubscribe(WizardModel.Instance, WizardModel.WizardUnlocked, MakeFightButtonAvailable);
        SafeSubscribe(UserInfo.XpProgressBar, MouseEvents.OnClick, ExplainLevel);
    }

    private void Subscribe(NComponent button, string pressSound, Action onClick)
    {
        SafeSubscribe(button, MouseEvents.OnPress, AudioUtil.OnPress(pressSound));
        SafeSubscribe(button, MouseEvents.OnClick, onClick);
    }

    /// <summary>Returns false if a tutorial prevents the action.</summary>
    private bool Announce(EventType action)
    {
        var args = new EventArgs(MyComponent, bubbles: true, cancelable: true);
        MyComponent.Dispatch(action, args);
        return !args.Consumed;
    }

    private bool MayBegin(EventType action, string sound)
    {
        if (!Announce(action) || !ActionFlag.CanAcquireMutex)
            return false;
        AudioSystem.PostEvent(sound);
        return true;
    }

    private void Fight()
    {
        if (!MayBegin(BattleStarting, "UI_NAV_BUTTON_BATTLE_RELEASE"))
            return;
        if (!IsTutorialFinished)
        {
            Begin(TutorialsModel.Instance.StartNextTutorialBattle);
        }
        else if (ChestModel.Instance is { ChestStockFull: true, ChestSlotFullNotificationShown: false })
        {
            WarnOfFullSlots();
        }
        else
        {
            SearchForBattle();
        }
    }

    private void EditDeck()
    {
        if (!MayBegin(EditDeckOpen, "UI_EDITDECK_ENTER_RELEASE"))
            return;
        editDeckNotificationGroupZl.OnViewed();
        ReleaseActionWith(EditDeckController.Show(WizardModel.Instance.ActiveWizardType));
    }

    private void OpenLiveEvent()
    {
        if (!MayBegin(EditDeckOpen, "UI_LIVEEVENT_ENTER_RELEASE"))
            return;
        editDeckNotificationGroupZl.OnViewed();
        var liveEvent = LiveEventModel.Instance;
        ReleaseActionWith(liveEvent.IsActive || liveEvent.NeedsToClaimReward ? LiveEventScreen.Show() : LiveEventPopup.Show());
    }

    private static void ReleaseActionWith(Component? opened) => opened?.SceneObject.AddComponent<MainScreenActionRelease>();

    private void ExplainLevel(EventArgs click)
    {
        if (!Announce(LevelInfoOpen))
            return;
        AudioSystem.PostEvent("UI_PROFILE_LEVEL_INFO_RELEASE");
        PointUpHint.ShowNoTitle(NLocalization.Get("level_info_hint_description"), UserInfo.XpProgressBar);
        click.Consume();
    }
}
