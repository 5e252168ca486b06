using System.Linq;

namespace Gloamcraft.Client;

/// <summary>
/// Informs the player that the connection to the game world is lost. No other popup can open above it, and its only button
/// logs out.
/// </summary>
public sealed class SessionEndedPopup : AlertPopup
{
    public const string DisconnectedFromServerTitleKey = "Disconnected_from_server_title";
    public const string DisconnectedFromServerMessageKey = "Disconnected_from_server_message";
    public const string LoggedInElsewhereKey = "Logged_in_elsewhere_message";
    private const string TemplatePath = "UIPrefabs/Popups/SessionEndedPopup";

    public static SessionEndedPopup? Show()
    {
        TutorialOverlay.ClearAll();
        if (GuiUtil.InstantiatePopup<SessionEndedPopup>(TemplatePath) is not { } popup)
            return null;
        popup.MyComponent.CloseButtonVisible = false;
        var (title, message) = LoginModel.Instance.IsLoggedInElsewhere
            ? (InterruptHandlingNode.AlreadyLoggedInTitleKey, NLocalization.Get(LoggedInElsewhereKey))
            : (DisconnectedFromServerTitleKey, DisconnectedMessage());
        popup.TitleLabel!.Label!.Text = NLocalization.Get(title);
        popup.MessageLabel.Label!.Text = message;
        var cancel = popup.CancelButton!;
        cancel.VisibleEnabledAndIncludeInLayout = false;
        cancel.Parent!.ForceResize();
        popup.FitScreen(popup.FitMessage);
        popup.DisplayPopup();
        popup.onUserButtonClick = popup.OnAnswer;
        return popup;
    }

    private static string DisconnectedMessage()
    {
        var info = AlertPopupInfo.OkPopup with { Message = NLocalization.Get(DisconnectedFromServerMessageKey) };
        return info.NamingLog().Message;
    }

    public override void DisplayPopup(string? soundName = null)
    {
        CloseAllOthers();
        TutorialOverlay.ClearAll();
        TutorialOverlay.HideClickBlocker();
        HintController.Instance.CloseAll(true);
        BattleModel.Instance.ClearActiveBattleStarter();
        base.DisplayPopup(soundName);
        SafeSubscribe(StaticEventDispatcher, PopupOpeningStarted, CloseOther);
        SafeSubscribe(StaticEventDispatcher, PopupOpened, CloseOther);
    }

    protected override void OnClose()
    {
        base.OnClose();
        PostLeavingSounds();
    }

    /// <summary>Some popups only react to a forced close, and some must be disposed of.</summary>
    private static void CloseAllOthers()
    {
        foreach (var open in PopupManager.Instance.OpenedPopups.Reverse().ToArray())
            Guard(() => open.OrNull()?.GetComponent<Popup>()?.Close(true));
        foreach (var open in PopupManager.Instance.OpenedPopups.Reverse().ToArray())
            Guard(() => open.OrNull()?.GetComponent<Popup>()?.Dispose(false));
    }

    private static void Guard(Action close)
    {
        try
        {
            close();
        }
        catch (Exception error)
        {
            Logger.FatalError("A popup did not close in good order.", error);
        }
    }

    private static void PostLeavingSounds()
    {
        AudioSystem.PostEvent(GuiAudioSettingsZL.BattleUnloaded);
        if (BattleMaster.Instance.IsSpectating)
            AudioSystem.PostEvent(GuiAudioSettingsZL.ReplayUnloaded);
    }

    private void OnAnswer(PopupButtonType button)
    {
        if (button != PopupButtonType.Confirm)
            return;
        PostLeavingSounds();
        NavigationZL.Instance.Logout(false, false);
    }

    private void CloseOther(EventArgs args)
    {
        if (args is PopupStateChangedArgs { Popup: var other } && other != this)
            other.Close(true);
    }
}
