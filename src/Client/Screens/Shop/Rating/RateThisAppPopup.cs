namespace Gloamcraft.Client;

/// <summary>Asks the player to rate the game. It can be closed only with its buttons.</summary>
public class RateThisAppPopup : Popup
{
    [Authored(Required = true)] private NComponent description;

    private Action<PopupButtonType>? userCallback;

    /// <summary>False, because the back key would otherwise close it without an answer.</summary>
    public override bool CanBeClosed => false;

    public static RateThisAppPopup Show(
        Action<PopupButtonType> callback, string title, string description, string confirm, string cancel) =>
        new MenuScope().HideHeader().Backdrop(fadesAway: true).Open<RateThisAppPopup>("UIPrefabs/RateThisAppPopup", popup =>
        {
            popup.userCallback = callback;
            popup.TitleLabel!.Label!.Text = title;
            popup.description.Label!.Text = description;
            popup.ConfirmButton!.MainLabel!.Label!.Text = confirm;
            popup.CancelButton!.MainLabel!.Label!.Text = cancel;
            AnalyticsZlTracker.RateThisAppShowed(RateThisAppModel.Instance.HasAlreadyRated, RateThisAppModel.Instance.IsDeclined);
        });

    public override void PerformDefaultAction()
    {
    }

    protected override void OnConfirmClicked()
    {
        base.OnConfirmClicked();
        Answer(PopupButtonType.Confirm);
    }

    protected override void OnCancelClicked()
    {
        base.OnCancelClicked();
        Answer(PopupButtonType.Cancel);
    }

    protected override void OnCloseClicked()
    {
        base.OnCloseClicked();
        Answer(PopupButtonType.Close);
    }

    private void Answer(PopupButtonType button)
    {
        userCallback?.Invoke(button);
        Close(forceClose: true);
    }
}
