using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>
/// Opens a chest immediately while the server is asked for its contents. The player cannot close this popup. The caller ends
/// it with <see cref="ShowRewards"/> or <see cref="ShowFailure"/>.
/// </summary>
public sealed class ClaimChestPopup : ChestPopup
{
    private const string Path = "UIPrefabs/Chests/ClaimChestPopup";

    /// <summary>The times in seconds until the chest opens, and from then until its rewards may be shown.</summary>
    [Authored] private float ChestDroppingDuration, ChestOpeningDuration;

    private List<Reward>? receivedRewards;
    private Action? onClose;

    /// <summary>
    /// The displayed gold and gems do not change until the rewards fly to them or the claim fails.
    /// </summary>
    /// <param name="releaseMutex">True if the caller has acquired the main screen's mutex. It is released at the end.</param>
    /// <param name="popHeader">If true, the header is restored at the end. Otherwise the caller must do this.</param>
    /// <param name="onClose">Called when the reveal has been closed.</param>
    public static ClaimChestPopup Show(string chestTemplatePath, bool releaseMutex, bool popHeader, Action? onClose)
    {
        var scope = new MenuScope().FreezeWallet();
        if (releaseMutex)
            scope.HoldAction();
        if (popHeader)
            scope.SaveHeader();
        else
            Header?.Push();
        Header?.HideLevelGroupHolder();
        Header?.HideBackButton();
        Header?.HideUsernameAndRatingGroup();
        Header?.HideTitle();
        return scope.Backdrop().Open<ClaimChestPopup>(Path, popup =>
        {
            popup.onClose = onClose;
            popup.PlaceChest(chestTemplatePath);
        });
    }

    /// <summary>The rewards are shown when the chest is open.</summary>
    public void ShowRewards(List<Reward> rewards)
    {
        receivedRewards = rewards;
        if (IsOpen)
            Reveal(rewards, onClose);
    }

    /// <summary>Called when the server has refused the claim.</summary>
    public void ShowFailure() => CloseWithToast("open_chest_failed_message");

    public override void PerformDefaultAction()
    {
    }

    protected override void PopupShown()
    {
        base.PopupShown();
        SpawnChest(hideKeys: true);
        InvokeAfterSeconds(ChestDroppingDuration, () => chest3D?.OpenChest());
        InvokeAfterSeconds(ChestOpeningDuration, () =>
        {
            IsOpen = true;
            if (receivedRewards != null)
                ShowRewards(receivedRewards);
        });
    }
}
