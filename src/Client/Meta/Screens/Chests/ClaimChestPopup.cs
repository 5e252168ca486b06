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

    private bool chestOpeningDone, releaseMutex, popHeader;
    private List<Reward>? receivedRewards;
    private Action? onClose;

    /// <param name="releaseMutex">Closing frees the main screen for its next action.</param>
    /// <param name="popHeader">Closing restores the header; otherwise the opener does.</param>
    /// <param name="onClose">Runs when the reveal has closed.</param>
    public static ClaimChestPopup Show(string chestTemplatePath, bool releaseMutex, bool popHeader, Action? onClose)
    {
        Header?.Push();
        Header?.HideLevelGroupHolder();
        Header?.HideBackButton();
        Header?.HideUsernameAndRatingGroup();
        Screenshot.Push();
        var popup = GuiUtil.InstantiatePopup<ClaimChestPopup>(Path)!;
        (popup.releaseMutex, popup.popHeader, popup.onClose) = (releaseMutex, popHeader, onClose);
        popup.PlaceChest(chestTemplatePath);
        popup.DisplayPopup();
        return popup;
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

    protected override void BeforeReveal() => Header?.ShowCurrencyGroupHolder();

    protected override void OnClose()
    {
        base.OnClose();
        if (!IsRevealing)
            Screenshot.Pop();
        if (releaseMutex)
            MainScreenActionMutex.Instance.OrNull()?.Release();
        if (popHeader)
            Header?.Pop();
    }
}
