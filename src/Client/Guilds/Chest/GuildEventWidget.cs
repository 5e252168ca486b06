using Gloamcraft.Protocol;
using static Gloamcraft.Client.GuildChestView;

namespace Gloamcraft.Client;

/// <summary>The guild chest in the header of the screen. It is announced, being filled, or ready to be claimed.</summary>
public sealed class GuildEventWidget : NGroup, ICheckedContent
{
    private const string ShineOn = "Start", ShineOff = "End";

    [Authored(Required = true)] private NGroup noEventOrLockedGroup;
    [Authored(Required = true)] private NGroup nextEventGroup;
    [Authored(Required = true)] private UILabel remainingTimeLabel;
    [Authored(Required = true)] private NGroup currentEventGroup;
    [Authored(Required = true)] private NGroup eventProgressTooltipGroup;
    [Authored] private Color32 eventTimerColor;
    [Authored(Required = true)] private StateMachine guildChestReadyVfx;
    [Authored(Required = true)] private NGroup finishedEventGroup;

    /// <summary>Null while there is nothing to show.</summary>
    private ClanChestInfo? renderedChest;
    private bool isShining;

    public override bool GlobalVisible
    {
        get => base.GlobalVisible;
        set
        {
            var appears = value && !base.GlobalVisible;
            base.GlobalVisible = value;
            if (appears)
                MainThreadInvoker.InvokeOnNextUpdate(() => this.OrNull()?.Refresh());
        }
    }

    private static GuildsModel Guilds => GuildsModel.Instance;
    private static bool GuildChestUnlocked => !GuildsModel.GuildSettings.ChestEventLocked(UserModel.Instance.Level);

    public void Check(Action<string> report) => guildChestReadyVfx.ExpectParameters(report, ShineOn, ShineOff);

    public void Refresh()
    {
        renderedChest = GuildChestUnlocked ? Choose(Guilds.CurrentChest, Guilds.MyGuild?.LastChestInfo) : null;
        GuildChestPhase? phase = renderedChest == null ? null : PhaseOf(renderedChest);
        noEventOrLockedGroup.Visible = phase == null;
        nextEventGroup.Visible = phase == GuildChestPhase.Teasing;
        currentEventGroup.Visible = phase == GuildChestPhase.Active;
        finishedEventGroup.Visible = phase == GuildChestPhase.Ended;
        if (isShining != finishedEventGroup.Visible)
            guildChestReadyVfx.Switch(isShining = finishedEventGroup.Visible, ShineOn, ShineOff);
        if (phase == GuildChestPhase.Teasing)
        {
            remainingTimeLabel.Text = TimeUntil(renderedChest!.startTime);
        }
        else if (phase == GuildChestPhase.Active)
        {
            eventProgressTooltipGroup.MainLabel!.Label!.Text = NLocalization.Get(
                "guild_chest_widget_timer", [GuiUtil.ColorLabelText(eventTimerColor, TimeUntil(renderedChest!.endTime))]);
        }
    }

    protected override void OnStart()
    {
        base.OnStart();
        this.OnButton(this, "UI_GUILD_EVENT_WIDGET", OnClick);
        SafeSubscribe(Ticker.Instance, Ticker.TickEvent, RefreshIfSeen);
        SafeSubscribe(Guilds, GuildsModel.GuildChestInfoUpdated, RefreshIfSeen);
    }

    /// <summary>A chest that can be claimed is shown until the next one has started.</summary>
    private static ClanChestInfo? Choose(ClanChestInfo? current, ClanChestInfo? last)
    {
        if (current != null && HasPassed(current.startTime))
            return !HasPassed(current.endTime) || GuildValidation.CanClaimGuildChest(current) ? current : null;
        if (last != null && HasPassed(last.endTime) && GuildValidation.CanClaimGuildChest(last))
            return last;
        return current != null && HasPassed(current.teaseTime) ? current : null;
    }

    private void RefreshIfSeen()
    {
        if (IsGloballyVisibleAndNotTransparent)
            Refresh();
    }

    private void OnClick()
    {
        if (!GuildExits.EnsureNoOpenChallenge())
            return;
        if (renderedChest != null)
            GuildEventPopup.Show(renderedChest);
        else if (GuildChestUnlocked)
            Toaster.ToastLocalized("guild_chest_toast_empty");
        else
            Toaster.ToastLocalized("guild_chest_toast_locked", GuildsModel.GuildSettings.LevelToUnlockChests.ToStringLookup());
    }
}
