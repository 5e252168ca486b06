namespace Gloamcraft.Client;

/// <summary>The free gift on the main screen. It shows the number of available gifts, or the time until the next one.</summary>
public sealed class FreeGiftController : Addon<NGroup>
{
    private const string ChestPath = "Chests/Chest_WoodenChest";

    [Authored(Required = true)] private ButtonZl FreeGiftButton;
    [Authored(Required = true)] private NGroup ChestHolder, remainingTimeHolder;
    [Authored(Required = true)] private NComponent FirstFreeChestTexture, SecondFreeChestTexture, freeGiftComponent;
    [Authored(Required = true)] private NComponent nextFreeGiftLabel, remainingTimeGroup, claimGiftLabel, freeGiftLabel;
    [Authored(Required = true)] private NLabel remainingTime;

    /// <summary>Until the tutorial battles are finished, only this is shown.</summary>
    [Authored] private NComponent? padlock;

    /// <summary>Used on screens with a small aspect ratio.</summary>
    [Authored] private Dimension freeGiftHolderTabletWidth, minHeightForScale = new(100);
    [Authored] private Dimension ChestHolderTabletWidth = new(110), ChestHolderTabletHeight = new(100);
    [Authored] private Dimension ChestTextureWidth = new(90), ChestTextureHeight = new(90);
    [Authored] private NLayoutSize FirstChestLeftOffset = new Dimension(5), SecondChestLeftOffset = new Dimension(30);

    private Dimension secondChestWidth, secondChestHeight;
    private ClaimChestPopup? claimChestPopup;

    private static FreeGiftModel Gift => FreeGiftModel.Instance;
    private static MainScreenActionMutex Mutex => MainScreenActionMutex.Instance!;

    protected override void EngineStart()
    {
        base.EngineStart();
        secondChestWidth = ChestTextureWidth;
        secondChestHeight = ChestTextureHeight;
        FitScreen(static () => NScreen.IsSmallAspectRatio, ExchangeSizes);
        SafeSubscribe(Ticker.Instance, Ticker.TickEvent, OnTick);
        SafeSubscribe(freeGiftComponent, MouseEvents.OnPress, OnPress);
        SafeSubscribe(freeGiftComponent, MouseEvents.OnClick, OnClick);
        SafeSubscribe(Gift, FreeGiftModel.ClaimedFreeGift, OnClaimed);
        SafeSubscribe(Gift, FreeGiftModel.ClaimFreeGiftFailed, () => claimChestPopup.OrNull()?.ShowFailure());
        RefreshUI();
    }

    private static void OnPress(EventArgs args)
    {
        if (args is PressArgs { IsDown: true } && Mutex.CanAcquireMutex)
            AudioSystem.PostEvent("UI_NAV_BUTTON_FREEGIFT_PRESS");
    }

    private void OnTick()
    {
        if (LoginModel.Instance.IsLoggedIn)
            RefreshUI();
    }

    private void OnClick()
    {
        if (!Gift.CanClaim)
        {
            var hours = Game.Settings.FreeGiftSettings!.RestockIntervalMinutes / 60;
            Toaster.ToastLocalized("free_gift_can_not_claim_toast", hours.ToStringLookup());
            return;
        }
        if (!Mutex.TryAcquireMutex())
            return;
        AudioSystem.PostEvent("UI_NAV_BUTTON_FREEGIFT_RELEASE");
        freeGiftComponent.Enabled = false;
        claimChestPopup = ClaimChestPopup.Show(ChestPath, releaseMutex: true, popHeader: true, null);
        Gift.ClaimFreeGift();
        remainingTimeGroup.Visible = false;
    }

    private void OnClaimed(EventArgs args)
    {
        claimChestPopup.OrNull()?.ShowRewards(((RewardsEventArgs)args).Rewards);
        RefreshUI();
    }

    private void RefreshUI()
    {
        var isOpen = TutorialsModel.Instance.AreAllTutorialBattlesFinished;
        bool isDue = isOpen && Gift.CanClaim, isWaiting = isOpen && !isDue;
        FreeGiftButton.Enabled = freeGiftComponent.Enabled = isOpen;
        padlock?.Visible = !isOpen;
        if (isDue)
            FreeGiftButton.SetYellow(true);
        else if (isWaiting)
            FreeGiftButton.SetGray();
        else
            FreeGiftButton.SetDummy();

        FirstFreeChestTexture.VisibleAndEnabled = SecondFreeChestTexture.VisibleAndEnabled = isOpen;
        FirstFreeChestTexture.LightChestPicture(isDue);
        SecondFreeChestTexture.LightChestPicture(isDue && Gift.NumStacked >= 2);
        claimGiftLabel.Visible = freeGiftLabel.Visible = isDue;
        nextFreeGiftLabel.Visible = isWaiting;
        remainingTimeGroup.Visible = isWaiting && !Gift.IsClaiming;
        if (remainingTimeGroup.Visible)
            remainingTime.Label!.Text = TimeUtilsZl.GetRemainingTime(Gift.RemainingTime);
        remainingTimeHolder.ForceResize();
    }

    private void ExchangeSizes()
    {
        MyComponent.ExchangeWidth(ref freeGiftHolderTabletWidth);
        MyComponent.ExchangeHeight(ref minHeightForScale);
        ChestHolder.ExchangeWidth(ref ChestHolderTabletWidth);
        ChestHolder.ExchangeHeight(ref ChestHolderTabletHeight);
        FirstFreeChestTexture.ExchangeWidth(ref ChestTextureWidth);
        FirstFreeChestTexture.ExchangeHeight(ref ChestTextureHeight);
        FirstFreeChestTexture.LayoutSettings!.LeftOffset.Exchange(ref FirstChestLeftOffset);
        SecondFreeChestTexture.ExchangeWidth(ref secondChestWidth);
        SecondFreeChestTexture.ExchangeHeight(ref secondChestHeight);
        SecondFreeChestTexture.LayoutSettings!.LeftOffset.Exchange(ref SecondChestLeftOffset);
        ChestHolder.ForceResize();
        MyComponent.ForceResize();
    }
}
