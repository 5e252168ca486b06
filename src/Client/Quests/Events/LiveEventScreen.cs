using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>
/// Shows the event that the player has entered, with wins, lives, progress bar and chest. It has its own counts of wins and
/// defeats, and animates them until they match those of the model.
/// </summary>
public sealed partial class LiveEventScreen : LiveEventPopupBase
{
    private const string Path = "UIPrefabs/LiveEvents/LiveEventScreen";

    [Authored(Required = true)] public NComponent WinsLabel;
    [Authored(Required = true)] public ButtonZl BattleButton, InfoButton, EditDeckButton;
    [Authored(Required = true)] public NGroup MainButtonBattleGroup, MainButtonChestGroup, ChestTexture;
    [Authored(Required = true)] public NLocalizedLabel Title;
    [Authored(Required = true)] public LiveEventExtraLifeGroup ExtraLifeGroup;
    [Authored(Required = true)] public NList ListOfFailures;
    [Authored(Required = true)] public LiveEventProgressGroup ProgressGroup;
    [Authored(Required = true)] public LiveEventRewardRenderer CurrentRewardGroup, RewardDiffGroup;
    [Authored(Required = true)] public NExternalImage BackgroundImage;

    /// <summary>Everything except the background. It is scaled down if the screen is too narrow.</summary>
    [Authored(Required = true)] private NGroup page;
    [Authored(Required = true)] private LiveEventEmblem emblem;

    /// <summary>
    /// True once the reward has been claimed. The server's next state then belongs to a new run and is ignored.
    /// </summary>
    private bool isLeaving;

    public int CurrentProgress { get; private set; }
    public int CurrentFails { get; private set; }

    /// <summary>Uses the displayed values. Milestones and the offer of a life are handled first.</summary>
    public bool NeedsToClaimReward =>
        !Model.HasUnclaimedMilestoneRewards && !Model.AskClientToBuyExtraLife
        && (IsOutOfLives || CurrentProgress >= Model.MaxProgress || Model.EventExpired);

    private static MainScreenActionMutex ActionFlag => MainScreenActionMutex.Instance!;
    private bool IsOutOfLives => CurrentFails >= Model.MaxFails;

    public static LiveEventScreen Show()
    {
        var screen = Show(Model.CurrentProgress, Model.CurrentFails);
        screen.StartRoutine(screen.NormalEnterFlow());
        return screen;
    }

    public static LiveEventScreen Show(int progress, int fails)
    {
        var scope = new MenuScope().TitleAndBackButton(NLocalization.Get("live_event_screen_header_title"));
        ApplicationHeaderController.Instance?.ShowCurrencies();
        ApplicationHeaderController.Instance?.ShowLevelProgressBar();
        return scope.BackdropNoOverdraw().Open<LiveEventScreen>(Path, screen => screen.Initialize(progress, fails));
    }

    /// <summary>The model already includes the last battle, so the screen starts with the state before it.</summary>
    public static LiveEventScreen ShowAfterBattle(BattleEndArgs? args)
    {
        var progress = Model.CurrentProgress;
        var fails = Model.CurrentFails;
        if (args == null || (args.UserIsWinner ? progress : fails) == 0)
            return Show();

        var screen = args.UserIsWinner ? Show(progress - 1, fails) : Show(progress, fails - 1);
        screen.StartRoutine(args.UserIsWinner ? screen.WinFlow(progress, fails) : screen.DefeatFlow(progress, fails));
        return screen;
    }

    /// <summary>The screen is closed only with the back button in the header.</summary>
    public override void PerformDefaultAction()
    {
    }

    protected override void OnStart()
    {
        base.OnStart();
        FitScreen(() => page.ScaleFromCenter(MathF.Min(1, MyComponent.Width / page.Width)));
    }

    protected override void Subscribe()
    {
        base.Subscribe();
        SafeSubscribe(BattleButton, MouseEvents.OnPress, AudioUtil.OnPress("UI_NAV_BUTTON_BATTLE_PRESS"));
        SafeSubscribe(BattleButton, MouseEvents.OnClick, OnBattleButtonClick);
        SafeSubscribe(InfoButton, MouseEvents.OnClick, OnInfoButtonClick);
        SafeSubscribe(EditDeckButton, MouseEvents.OnClick, OnEditDeckButton);
    }

    protected override void OnModelUpdated()
    {
        var progress = Model.CurrentProgress;
        var fails = Model.CurrentFails;
        if (isLeaving)
            return;

        // The chest was claimed on an earlier screen, which was closed before the server answered.
        if (!Model.IsActive)
            Close(forceClose: true);
        else if (progress < CurrentProgress || fails < CurrentFails)
            Initialize(progress, fails);
        else if (progress > CurrentProgress)
            StartRoutine(WinFlow(progress, fails));
        else if (fails > CurrentFails)
            StartRoutine(DefeatFlow(progress, fails));
    }

    protected override void OnEventEnded() => OnFlowFinish();

    private static void OnInfoButtonClick()
    {
        if (ActionFlag.CanAcquireMutex)
        {
            AlertPopupUtil.Show(
                AlertPopupInfo.OkPopup with { CloseVisible = false, Title = Model.Title, Message = Model.Description });
        }
    }

    /// <summary>The vertical offsets place small and large buttons on the same centre line.</summary>
    private static void Shape(ButtonZl button, bool isLarge, Dimension offset)
    {
        button.Resize(new Dimension(isLarge ? 380f : 240f), new Dimension(isLarge ? 116f : 88f));
        button.LayoutSettings!.BottomOffset.SetAbsoluteDimension(new Dimension(isLarge ? 34f : 48f));
        button.LayoutSettings.CenterHorizontalOffset.SetAbsoluteDimension(offset);
    }

    private void Initialize(int progress, int fails)
    {
        CurrentProgress = progress;
        CurrentFails = fails;
        BackgroundImage.ImageUrl = LiveEventUtil.GetEventBackgroundUrl(Model.Key);
        emblem.Refresh();
        ExtraLifeGroup.Initialize(fails);
        Title.KeyTemplate = Model.TitleKey;
        ShowChestFace(NeedsToClaimReward);
        EditDeckButton.VisibleEnabledAndIncludeInLayout = !NeedsToClaimReward && Model.HasSpecialDeck;
        BackgroundImage.Texture!.GrayOutFactor = IsOutOfLives ? 1 : 0;
        if (!EditDeckButton.Visible)
            PlaceMainButton(0);
        Refresh();
    }

    private void Refresh()
    {
        UpdateWinsLabel(CurrentProgress);
        ListOfFailures.DataProvider = Enumerable.Repeat(CurrentFails, Model.OriginalMaxFails).ToList();
        CurrentRewardGroup.Show(CurrentProgress);
        RewardDiffGroup.ShowDiff(CurrentProgress);
        RewardDiffGroup.Visible &= !NeedsToClaimReward;
        EditDeckButton.MainLabelAsLocalizedLabel!.KeyTemplate =
            Model.DeckIsComplete ? "live_event_edit_deck_edit" : "live_event_edit_deck_create";
        PointToNextStep(needsDeck: !Model.DeckIsComplete && !NeedsToClaimReward);
        ProgressGroup.Refresh(CurrentProgress);
    }

    /// <summary>
    /// Makes the button for the next step large and yellow. Without a deck this is the deck button, because no battle can
    /// start.
    /// </summary>
    private void PointToNextStep(bool needsDeck)
    {
        BattleButton.SetYellow(!needsDeck);
        if (!EditDeckButton.Visible)
            return;
        if (needsDeck)
            EditDeckButton.SetYellow(true);
        else
            EditDeckButton.SetBlue(true);
        Shape(EditDeckButton, isLarge: needsDeck, new Dimension(needsDeck ? -130f : -200f));
        Shape(BattleButton, isLarge: !needsDeck, new Dimension(needsDeck ? 200f : 130f));
        EditDeckButton.MainLabel!.ScaleFromCenter(needsDeck ? 1.3f : 1f);
        MainButtonBattleGroup.ScaleFromCenter(needsDeck ? 0.7f : 1f);
        BattleButton.Parent!.ForceResize();
    }

    private void UpdateWinsLabel(int progress) => WinsLabel.Label!.Text = progress.ToStringLookup();

    private void ShowChestFace(bool isChest)
    {
        MainButtonBattleGroup.VisibleAndEnabled = !isChest;
        MainButtonChestGroup.VisibleAndEnabled = isChest;
    }

    private void PlaceMainButton(float offsetFromCentre)
    {
        BattleButton.LayoutSettings!.CenterHorizontalOffset.SetAbsolute(offsetFromCentre);
        BattleButton.Parent!.ForceResize();
    }

    private void OnBattleButtonClick()
    {
        if (MainButtonChestGroup.Enabled)
        {
            OnClaimButtonClick();
            return;
        }

        AudioSystem.PostEvent("UI_NAV_BUTTON_BATTLE_RELEASE");
        if (!Model.DeckIsComplete)
            Toaster.ToastLocalized("live_event_deck_not_complete_toast");
        else if (!Model.HasUnclaimedMilestoneRewards && BattleModel.Instance.IsReadyToStart(logError: false))
            Model.StartBattle();
    }

    private void OnClaimButtonClick()
    {
        if (!Model.NeedsToClaimReward || Model.IsClaimingRewards)
            return;

        AudioSystem.PostEvent(LiveEventAudio.ChestClaim);
        isLeaving = true;
        var scope = new MenuScope().FreezeWallet();
        Model.ClaimReward(rewards => OnChestClaimed(rewards, scope));
    }

    private void OnChestClaimed(List<Reward>? rewards, MenuScope scope)
    {
        if (rewards == null)
        {
            isLeaving = false;
            scope.Release();
            Toaster.ToastLocalized(LiveEventUtil.ClaimFailedKey);
            return;
        }

        if (this.Alive())
        {
            ShowChest(rewards, scope);
            return;
        }

        // The player has closed the screen. If he has started a battle in the meantime, the chest is shown after it.
        UserModel.Instance.PostponeReveal(rewards);
        PopupScheduler.Instance.ScheduleShowing(() =>
        {
            UserModel.Instance.AwaitReveal(rewards);
            ShowChest(rewards, scope);
        });
    }

    private void ShowChest(List<Reward> rewards, MenuScope scope)
    {
        var chest =
            ClaimChestPopup.Show("Chests/Chest_GuildChest", releaseMutex: false, popHeader: true, () => Close(forceClose: true));
        scope.HandOverTo(chest);
        chest.ShowRewards(rewards);
    }

    private void OnEditDeckButton()
    {
        if (!ActionFlag.TryAcquireMutex())
            return;

        AudioSystem.PostEvent("UI_EDITDECK_ENTER_RELEASE");
        var editor = EditDeckController.ShowLiveEvent();
        editor.SceneObject.AddComponent<MainScreenActionRelease>();
        SafeSubscribe(editor.MyComponent, PopupEvents.Close, Refresh);
    }
}
