namespace Gloamcraft.Client;

/// <summary>
/// The button on the main screen that opens the live event. It shows the event's picture, title, remaining time and wins.
/// </summary>
public sealed class LiveEventButton : ButtonZl
{
    [Authored(Required = true)] public NLabel WinCountLabel, MaxProgressLabel;
    [Authored(Required = true)] public NComponent ClaimNotification;
    [Authored(Required = true)] public NLocalizedLabel TitleLabel;
    [Authored(Required = true)] public LiveEventTimerLabel TimerLabel;
    [Authored(Required = true)] public NExternalImage BackgroundImage;

    /// <summary>The background of the two numbers.</summary>
    [Authored(Required = true)] private NComponent plate;

    /// <summary>Preloads the pictures for the popup and the screen that this button opens.</summary>
    private readonly PreloadedPictures nextPictures = new();

    private static LiveEventModel Model => LiveEventModel.Instance;

    public void Refresh()
    {
        VisibleEnabledAndIncludeInLayout = Model.CanJoinLiveEvent;
        if (!Visible)
            return;

        ClaimNotification.VisibleAndEnabled = Model.NeedsToClaimReward;
        TitleLabel.KeyTemplate = Model.TitleKey;
        plate.Visible = WinCountLabel.Visible = MaxProgressLabel.Visible = Model.IsActive;
        WinCountLabel.Label!.Text = Model.CurrentProgress.ToStringLookup();
        MaxProgressLabel.Label!.Text = "/" + Model.MaxProgress.ToStringLookup();
        BackgroundImage.ImageUrl = LiveEventUtil.GetEventButtonUrl(Model.Key);
        nextPictures.Hold([LiveEventUtil.GetEventBackgroundUrl(Model.Key), LiveEventUtil.GetEventBadgeUrl(Model.Key)]);
        TimerLabel.RefreshTimerLabel();
    }

    protected override void OnStart()
    {
        base.OnStart();
        if (Model.CanJoinLiveEvent)
            SafeSubscribe(Model, LiveEventModel.ModelUpdated, Refresh);
        Refresh();
    }

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        nextPictures.Release();
    }

    protected override void OnUIStateChanged() => ShowPress(BackgroundImage.Widget!);
}
