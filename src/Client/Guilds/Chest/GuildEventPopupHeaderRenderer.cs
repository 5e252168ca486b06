using Gloamcraft.Protocol;
using static Gloamcraft.Client.GuildChestView;

namespace Gloamcraft.Client;

/// <summary>Shows the chest with its contents and what the next level adds. After its end it has a button to claim it.</summary>
public sealed partial class GuildEventPopupHeaderRenderer : NRenderer, ICheckedContent
{
    private const string ShineOn = "Ready", ShineOff = "Reset";
    private const int MediumShare = 10, BigShare = 50;

    [Authored(Required = true)] private NGroup chestActiveGroup;
    [Authored(Required = true)] private NGroup chestFinishedGroup;
    [Authored(Required = true)] private NComponent chestFinishedSprite;
    [Authored(Required = true)] private StateMachine chestFinishedVfx;
    [Authored(Required = true)] private UILabel contributionStatusLabel;
    [Authored(Required = true)] private NComponent claimPrompt;
    [Authored] private Color claimColor;
    [Authored] private Color normalColor;
    [Authored(Required = true)] private UILabel contributorsCountLabel;
    [Authored(Required = true)] private NGroup contributorsInfoGroup;

    /// <summary>The inner ends of the dividers leave space for the bar. The space is a share of the width.</summary>
    [Authored(Required = true)] private NComponent leftDivider;
    [Authored(Required = true)] private NComponent rightDivider;
    [Authored] private float dividerOffset;

    public void Check(Action<string> report) => chestFinishedVfx.ExpectParameters(report, ShineOn, ShineOff);

    /// <summary>The key of the text about an ended chest.</summary>
    internal static string StatusOf(ClanChestContributorInfo? share, bool isLate) => "guild_chest_event_finished_" + share switch
    {
        _ when isLate => "no_claim",
        { claimedChest: true } => "claimed",
        null or { amount: <= 0 } => "no_contribution",
        { amount: < MediumShare } => "small",
        { amount: < BigShare } => "medium",
        _ => "big",
    };

    protected override void OnStart()
    {
        base.OnStart();
        this.OnButton(chestFinishedSprite, "UI_GUILDS_FINISHED_CHEST",
            () => GetComponentInParents<GuildEventPopup>(true)!.Claim());
        SafeSubscribe(Ticker.Instance, Ticker.TickEvent, RefreshCountdown);
    }

    /// <summary>The popup sets new data whenever the chest or its state changes.</summary>
    protected override void DataChanged()
    {
        base.DataChanged();
        if (Data is not GuildEventRendererData { Chest: var chest } row)
            return;
        var phase = PhaseOf(chest);
        chestFinishedGroup.VisibleAndEnabled = phase == GuildChestPhase.Ended;
        chestActiveGroup.Visible = phase != GuildChestPhase.Ended;
        if (phase == GuildChestPhase.Ended)
            ShowEnded(chest);
        else
            ShowRewards(VictoryPoints.Limited(chest.battleCurrency), isActive: phase == GuildChestPhase.Active);

        var gap = phase == GuildChestPhase.Active ? dividerOffset : 0;
        leftDivider.LayoutSettings!.RightOffset.SetRelative(gap);
        rightDivider.LayoutSettings!.LeftOffset.SetRelative(gap);
        leftDivider.Parent!.ForceResize();
        rightDivider.Parent!.ForceResize();

        var contributors = NLocalization.Get("guild_chest_event_contributors");
        contributorsCountLabel.Text = $"{contributors} · {row.Contributors.ToStringLookup()}";
        contributorsInfoGroup.Visible = row.Contributors == 0 && phase != GuildChestPhase.Ended;
        contributorsInfoGroup.MainLabel!.Label!.Text = NLocalization.Get("guild_chest_event_no_contributions");
        RefreshCountdown();
    }

    private void RefreshCountdown()
    {
        if (Data is GuildEventRendererData { Chest.startTime: var start } && !HasPassed(start))
            contributorsInfoGroup.MainLabel!.Label!.Text = NLocalization.Get("guild_chest_event_not_started", [TimeUntil(start)]);
    }

    private void ShowEnded(ClanChestInfo chest)
    {
        var mayClaim = GuildValidation.CanClaimGuildChest(chest);
        chestFinishedSprite.Clickable = mayClaim;
        chestFinishedSprite.Sprite!.SpriteName = GuildChestView.Sprite(mayClaim);
        chestFinishedVfx.Switch(mayClaim, ShineOn, ShineOff);
        var share = chest.ContributionOf(UserModel.Instance.UserId);
        var key = StatusOf(share, GuildsModel.Instance.MyMemberInfo?.joinedTimestamp >= chest.endTime);
        contributionStatusLabel.Text = NLocalization.Get(key, [(share?.amount ?? 0).ToStringLookup()]);
        contributionStatusLabel.Color = mayClaim ? claimColor : normalColor;
        claimPrompt.Visible = mayClaim;
    }
}
