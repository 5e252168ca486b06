using System.Linq;
using Gloamcraft.Protocol;
using static Gloamcraft.Client.GuildChestView;

namespace Gloamcraft.Client;

/// <summary>Shows the guild chest and the members who have contributed, with the latest first.</summary>
public sealed class GuildEventPopup : Popup
{
    private const string Path = "UIPrefabs/Guilds/GuildEventPopup";

    [Authored(Required = true)] private NGroup timerGroup;
    [Authored(Required = true)] private NScrollableList contentList;

    private ClanChestInfo chest = null!;
    private GuildChestPhase state;
    private bool isClaiming;

    public static GuildEventPopup Show(ClanChestInfo chest) => new MenuScope().BackdropNoOverdraw(fadesAway: true)
        .TitleAndBackButton(NLocalization.Get("guild_chest_event_title"))
        .Open<GuildEventPopup>(Path, popup => popup.chest = chest);

    /// <summary>
    /// The popup cannot be closed while the rewards are being requested, because it is the only one that shows them.
    /// </summary>
    public override bool CanBeClosed => !isClaiming;

    public override void PerformDefaultAction() => Close();

    public override void DisplayPopup(string? soundName = null)
    {
        base.DisplayPopup(soundName);
        RefreshAll();
    }

    public void OnFinishedChestClick() => Claim(() => this.OrNull()?.Close());

    public void Claim() => Claim(null);

    private void Claim(Action? onShown)
    {
        if (isClaiming)
            return;
        isClaiming = true;
        // The wallet update arrives before the response. The gold must be counted only when it flies out of the chest, so the
        // wallet display is frozen.
        var scope = MenuScope.Of(this).FreezeWallet();
        GuildsModel.Instance.ClaimGuildChest(chest, rewards =>
        {
            isClaiming = false;
            var level = GuildsModel.GuildSettings.GetLevelForBattleCurrency(chest.battleCurrency);
            var won = new ChestInfo
            {
                level = level,
                type = Battle.GuildSettings.ChestTypeOfLevel(level),
                state = ChestInfo.ChestState.ReadyChest,
            };
            OpenChestPopup.ShowChestInfonAndRewards(won, rewards);
            onShown?.Invoke();
        }, onRefused: () =>
        {
            isClaiming = false;
            scope.ThawWallet();
        });
    }

    protected override void Subscribe()
    {
        base.Subscribe();
        this.EndWithMembership();
        SafeSubscribe(Ticker.Instance, Ticker.TickEvent, OnTick);
        SafeSubscribe(GuildsModel.Instance, GuildsModel.GuildChestInfoUpdated, RefreshAll);
    }

    private void OnTick()
    {
        if (PhaseOf(chest) == state)
            RefreshTimer();
        else
            RefreshAll();
    }

    private void RefreshAll()
    {
        // The guild and its chests may have been fetched again, so the current objects are used.
        var guilds = GuildsModel.Instance;
        chest = Array.Find([guilds.CurrentChest, guilds.MyGuild?.LastChestInfo], held => held?.startTime == chest.startTime)
            ?? chest;
        state = PhaseOf(chest);
        RefreshTimer();
        var contributors = chest.contributors.Where(member => state != GuildChestPhase.Teasing && member.amount > 0)
            .OrderByDescending(member => member.lastContributedTimestamp).ToList();
        contentList.DataProvider = contributors.Prepend(null)
            .Select(member => new GuildEventRendererData(chest, member, contributors.Count)).ToList();
    }

    private void RefreshTimer()
    {
        timerGroup.Visible = state != GuildChestPhase.Teasing || HasPassed(chest.teaseTime);
        timerGroup.MainLabel!.Label!.Text = state switch
        {
            GuildChestPhase.Ended => NLocalization.Get("guild_chest_event_time_finished"),
            GuildChestPhase.Active => NLocalization.Get("guild_chest_event_time_active", [TimeUntil(chest.endTime)]),
            _ => NLocalization.Get("guild_chest_event_time_starting", [TimeUntil(chest.startTime)]),
        };
    }
}
