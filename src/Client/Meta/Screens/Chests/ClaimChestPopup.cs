using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>
/// A chest that goes straight to opening, while the server is asked what is in it. The player cannot close it: its opener
/// answers with <see cref="ShowRewards"/> or <see cref="ShowFailure"/>.
/// </summary>
public sealed class ClaimChestPopup : ChestPopup
{
    private const string Path = "UIPrefabs/Chests/ClaimChestPopup";

    /// <summary>Seconds from being shown until the chest opens, and until its rewards may be handed over.</summary>
    [Authored] private float ChestDroppingDuration, ChestOpeningDuration;

    private bool chestOpeningDone;
    private List<Reward>? receivedRewards;
    private Action? onClose;

    /// <summary>Gold and gems stand still from now on, until they fly in or the claim fails.</summary>
    /// <param name="releaseMutex">The caller has taken the main screen's action flag; it is free again when all is over.</param>
    /// <param name="popHeader">The header is restored when all is over; otherwise the caller pops it.</param>
    /// <param name="onClose">Runs when the reveal has closed.</param>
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
        return scope.Backdrop().Open<ClaimChestPopup>(Path, popup =>
        {
            popup.onClose = onClose;
            popup.PlaceChest(chestTemplatePath);
        });
    }

    /// <summary>They wait until the chest is open.</summary>
    public void ShowRewards(List<Reward> rewards)
    {
        receivedRewards = rewards;
        if (chestOpeningDone)
            Reveal(rewards, onClose);
    }

    /// <summary>The claim was refused.</summary>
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
            chestOpeningDone = true;
            if (receivedRewards != null)
                ShowRewards(receivedRewards);
        });
    }
}
