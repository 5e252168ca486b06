using Gloamcraft.Protocol;
using static Gloamcraft.Protocol.ChestInfo;

namespace Gloamcraft.Client;

/// <summary>One chest slot. It is empty, or contains a chest that is closed, counting down or ready.</summary>
public sealed partial class ChestMainMenuRenderer : NRenderer
{
    [Authored(Required = true)] private ButtonZl backgroundZl;
    [Authored(Required = true)] private NGroup buttonGroup, chestGroup, emptySlotGroup, pricingGroup;
    [Authored(Required = true)] private NComponent chestTexture, ReadyToClaimLabel, ReadyToOpenGroup, OpeningInProgressGroup;
    [Authored(Required = true)] private NLabel arenaLevelLabel, remainingTimeLabel, unlockTimeLabel;
    [Authored(Required = true)] private NLocalizedLabel closedLabel;

    /// <summary>Used on screens with a small aspect ratio.</summary>
    [Authored] private Dimension WidhtOnTablet = new(270), ChestHolderWidth = new(140), ArenaLevelWidth = new(95);
    [Authored] private NLayoutSize ChestHolderRightOffset, LevelHolderRightOffset, ArenaLevelTopOffset, EmptySlotRightOffset;

    private ChestInfo? chestInfo;

    /// <summary>If none of these values has changed, the display is not updated.</summary>
    private (ChestState State, TimeSpan Time, bool CanUnlock)? shownStatus;

    public NGroup ChestHolder => buttonGroup;

    private static ChestModel Chests => ChestModel.Instance;

    protected override void OnStart()
    {
        base.OnStart();
        SafeSubscribe(Ticker.Instance, Ticker.TickEvent, RefreshChestStatusLabel);
        SafeSubscribe(Chests, ChestModel.ChestFinishedOpening, OnChestFinishedOpening);
        FitScreen(static () => NScreen.IsSmallAspectRatio, ExchangeSizes);
    }

    protected override void SizeChanged()
    {
        base.SizeChanged();
        chestGroup.ResizeThatIgnoresApproximatelyChecks(chestGroup.Width, chestGroup.Width);
        chestGroup.Parent?.ForceResize();
    }

    protected override void DataChanged()
    {
        base.DataChanged();
        chestInfo = (ChestInfo?)Data;
        Clickable = buttonGroup.Visible = chestInfo != null;
        StopSpawnEffect();
        if (chestInfo != null)
            ShowChest(chestInfo);
        shownStatus = null;
        RefreshReadyAnimation();
        RefreshChestStatusLabel();
        CheckForShakeAnimation(0);
    }

    private void ShowChest(ChestInfo chest)
    {
        chestTexture.Visible = true;
        chestTexture.Texture!.TextureData = ChestUtil.LoadChestTextureData(chest.type);
        arenaLevelLabel.Label!.Text = NLocalization.Get("chest_arena_label", [chest.level.ToStringLookup()]);
        arenaLevelLabel.Parent!.Visible = chest.type != ChestType.WoodenChest;
        if (chest.slot == Chests.NewChestAddedToSlot)
            AwaitSpawnEffect();
    }

    private void OnChestFinishedOpening(EventArgs args)
    {
        if (args is not ChestModel.ChestStateChangedEvent finished || finished.Chest != chestInfo)
            return;
        RefreshReadyAnimation();
        RefreshChestStatusLabel();
    }

    private void RefreshChestStatusLabel()
    {
        if (chestInfo is { state: ChestState.OpeningChest } && Chests.GetOpeningAtTime(chestInfo) <= TimeSpan.Zero)
        {
            Chests.ChangeChestToReady(chestInfo);
            RefreshReadyAnimation();
        }
        var state = chestInfo?.state ?? ChestState.UndefinedChest;
        var time = state is ChestState.ClosedChest or ChestState.OpeningChest
            ? Chests.GetOpeningAtTime(chestInfo!)
            : TimeSpan.Zero;
        // Only one chest can be unlocked at a time.
        var canUnlock = Chests.OpeningChest == null;
        if (shownStatus == (state, time, canUnlock))
            return;
        shownStatus = (state, time, canUnlock);
        closedLabel.KeyTemplate = canUnlock ? "chest_slot_unlock" : "chest_slot_locked";
        ShowStatus(state, time);
        OpeningInProgressGroup.VisibleEnabledAndIncludeInLayout = state == ChestState.OpeningChest;
        ReadyToClaimLabel.VisibleAndIncludeInLayout = state == ChestState.ReadyChest;
        ReadyToOpenGroup.VisibleAndIncludeInLayout = state == ChestState.ClosedChest;
        ForceResize();
    }

    private void ShowStatus(ChestState state, TimeSpan time)
    {
        switch (state)
        {
            case ChestState.OpeningChest:
                backgroundZl.SetGreen();
                remainingTimeLabel.Label!.Text = TimeUtilsZl.GetRemainingTime(time);
                pricingGroup.MainLabel!.Label!.Text = Chests.CalculatePriceInGems(chestInfo!).ToStringLookup();
                break;
            case ChestState.ReadyChest:
                backgroundZl.SetYellow(true);
                break;
            default:
                backgroundZl.SetGray();
                unlockTimeLabel.Label!.Text = TimeUtilsZl.GetSignificantRemainingTime(time);
                break;
        }
    }

    private void ExchangeSizes()
    {
        var arena = arenaLevelLabel.Parent!;
        ExchangeWidth(ref WidhtOnTablet);
        buttonGroup.ExchangeWidth(ref ChestHolderWidth);
        arena.ExchangeWidth(ref ArenaLevelWidth);
        buttonGroup.LayoutSettings!.RightOffset.Exchange(ref ChestHolderRightOffset);
        arena.LayoutSettings!.RightOffset.Exchange(ref LevelHolderRightOffset);
        arena.LayoutSettings.TopOffset.Exchange(ref ArenaLevelTopOffset);
        emptySlotGroup.LayoutSettings!.RightOffset.Exchange(ref EmptySlotRightOffset);
        buttonGroup.ForceResize();
        ForceResize();
        Parent?.ForceResize();
    }
}
