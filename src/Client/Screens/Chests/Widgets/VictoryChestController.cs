/*
 * Shows the guild chest as locked, filling, full or cooling down, and lets the player claim it.
 * RefreshUI works out the whole display anew from TutorialsModel and VictoryChestModel, so the
 * event handlers and the countdown tick call it instead of changing single components. A click on
 * a full chest takes the main screen mutex, opens a ClaimChestPopup and then asks the model for
 * the claim. The model answers through events, which are passed on to the popup kept in
 * claimChestPopup.
 */
namespace Gloamcraft.Client;

/// <summary>The victory chest on the main screen. It is being filled, full, or in its cooldown after a claim.</summary>
public sealed class VictoryChestController : Addon<NGroup>
{
    private const string ChestPath = "Chests/Chest_GuildChest";

    /// <summary>The destination of the flying icon for a new point.</summary>
    [Authored(Required = true)] public NComponent VictoryPointIcon;

    [Authored(Required = true)] private ButtonZl VictoryChestButton;
    [Authored(Required = true)] private NComponent chestLabel, chestTexture, ProgressLabel, remainingTimeGroup, remainingTime;
    [Authored(Required = true)] private NGroup ProgressBarHolder;
    [Authored(Required = true)] private NProgressBar ProgressBar;
    [Authored] private Color32 RemainingTimeColor = Color.White;

    /// <summary>Until the tutorial battles are finished, only this is shown.</summary>
    [Authored] private NComponent? padlock;

    /// <summary>Used on screens with a small aspect ratio.</summary>
    [Authored] private Dimension TabletWidth = new(200), TabletHeight = new(80), ChestWidth = new(110), ChestHeight = new(110);

    /// <summary>
    /// Set by the last claim and not cleared afterwards, so it is read through OrNull when an
    /// answer arrives.
    /// </summary>
    private ClaimChestPopup? claimChestPopup;
    private bool showsCountdown;

    private static VictoryChestModel Chest => VictoryChestModel.Instance;
    private static MainScreenActionMutex Mutex => MainScreenActionMutex.Instance!;

    protected override void EngineStart()
    {
        base.EngineStart();
        RefreshUI();
        SafeSubscribe(VictoryChestButton, MouseEvents.OnClick, OnVictoryChestClicked);
        SafeSubscribe(Chest, VictoryChestModel.ClaimedVictoryChest, OnClaimedVictoryChest);
        SafeSubscribe(Chest, VictoryChestModel.ClaimVictoryChestFailed, () => claimChestPopup.OrNull()?.ShowFailure());
        SafeSubscribe(Chest, VictoryChestModel.ModelUpdated, RefreshUI);
        // The refresh after a popup also sets the button's Enabled again, which ClaimVictoryChest
        // has turned off.
        SafeSubscribe(Popup.StaticEventDispatcher, Popup.PopupClosingEnded, RefreshUI);
        SafeSubscribe(Ticker.Instance, Ticker.TickEvent, OnTickEvent);
        FitScreen(static () => NScreen.IsSmallAspectRatio, ExchangeSizes);
    }

    /// <summary>
    /// The fields are passed by reference, so after a call they need not hold the authored tablet
    /// sizes any more.
    /// </summary>
    private void ExchangeSizes()
    {
        chestTexture.ExchangeWidth(ref ChestWidth);
        chestTexture.ExchangeHeight(ref ChestHeight);
        VictoryChestButton.ExchangeWidth(ref TabletWidth);
        VictoryChestButton.ExchangeHeight(ref TabletHeight);
    }

    private void OnTickEvent()
    {
        // The first condition makes sure that the display is updated once more when the time has run out.
        if (showsCountdown || Chest.IsInWaitingCooldown)
            RefreshUI();
    }

    private void RefreshUI()
    {
        var isOpen = TutorialsModel.Instance.AreAllTutorialBattlesFinished;
        VictoryChestButton.Enabled = chestTexture.Visible = chestLabel.Visible = isOpen;
        padlock?.Visible = !isOpen;
        // The countdown takes precedence over a full chest: if both conditions hold, the time is
        // shown and not the claim button. The bar is left for an open chest that is neither
        // cooling down nor full. The branches below test in the same order and must stay in step
        // with these flags.
        showsCountdown = isOpen && Chest.IsInWaitingCooldown;
        ProgressBarHolder.VisibleAndIncludeInLayout = isOpen && !showsCountdown && !Chest.IsFull;
        remainingTimeGroup.VisibleAndIncludeInLayout = showsCountdown;
        chestTexture.LightChestPicture(!showsCountdown);
        if (!isOpen)
            VictoryChestButton.SetDummy();
        else if (showsCountdown)
            UpdateRemainingTime();
        else if (Chest.IsFull)
            UpdateClaimableChest();
        else
            UpdateVictoryPointBar();
        // The bar holder may just have entered or left the layout, so its parent has to arrange
        // its children again.
        ProgressBarHolder.Parent!.ForceResize();
    }

    private void UpdateRemainingTime()
    {
        chestLabel.Label!.Text = NLocalization.Get("victory_chest_next");
        remainingTime.Label!.Text = GuiUtil.ColorLabelText(RemainingTimeColor, TimeUtilsZl.GetRemainingTime(Chest.RemainingTime));
        VictoryChestButton.SetGray();
    }

    private void UpdateClaimableChest()
    {
        chestLabel.Label!.Text = NLocalization.Get("victory_chest_claim_button");
        VictoryChestButton.SetYellow(true);
    }

    private void UpdateVictoryPointBar()
    {
        var needed = Chest.ChestSettings.VictoryPointsNeeded;
        ProgressLabel.Label!.Text = Chest.VictoryPoints.ToStringLookup() + "/" + needed.ToStringLookup();
        // The cast comes before the division so that the fraction is kept: 3 points of 10 give the
        // text "3/10" and a progress of 0.3.
        ProgressBar.Progress = (float)Chest.VictoryPoints / needed;
        chestLabel.Label!.Text = NLocalization.Get("victory_chest_title");
        VictoryChestButton.SetGray();
    }

    /// <summary>
    /// The sound is played for every click, but nothing else happens while another action holds the
    /// mutex. A chest that cannot be claimed yet answers with a toast that gives the reason, with
    /// the cooldown tested before the missing points.
    /// </summary>
    private void OnVictoryChestClicked()
    {
        AudioSystem.PostEvent("UI_NAV_BUTTON_FREEGIFT_PRESS");
        if (!Mutex.CanAcquireMutex)
            return;
        if (Chest.CanClaim)
            ClaimVictoryChest();
        else if (Chest.IsInWaitingCooldown)
            Toaster.ToastLocalized("victory_chest_wait_until_cooldown");
        else if (!Chest.IsFull)
            Toaster.ToastLocalized("victory_chest_not_full");
    }

    /// <summary>
    /// Expects that the caller has just checked CanAcquireMutex, as the result of TryAcquireMutex
    /// is not used. This class does not release the mutex itself but passes releaseMutex to the
    /// popup. The popup is stored before the request is sent, so that even an immediate answer
    /// finds it.
    /// </summary>
    private void ClaimVictoryChest()
    {
        Mutex.TryAcquireMutex();
        AudioSystem.PostEvent("UI_NAV_BUTTON_FREEGIFT_RELEASE");
        VictoryChestButton.Enabled = false;
        claimChestPopup = ClaimChestPopup.Show(ChestPath, releaseMutex: true, popHeader: true, null);
        Chest.ClaimVictoryChest();
    }

    /// <summary>
    /// Without a popup the answer is dropped here. The event has to carry RewardsEventArgs, or the
    /// cast throws.
    /// </summary>
    private void OnClaimedVictoryChest(EventArgs args) => claimChestPopup.OrNull()?.ShowRewards(((RewardsEventArgs)args).Rewards);
}
