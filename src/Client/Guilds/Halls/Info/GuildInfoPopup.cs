using System.Linq;
using static Gloamcraft.Client.GuildInfoButtonState;

namespace Gloamcraft.Client;

/// <summary>
/// Shows one guild on two pages, one with its description and one with its members, and a button for the action that is
/// possible.
/// </summary>
public sealed partial class GuildInfoPopup : Popup
{
    private const string TemplatePath = "UIPrefabs/Guilds/GuildInfoPopup";
    private const int MembersTabIndex = 1;

    [Authored(Required = true)] private UITabsController tabController;
    [Authored(Required = true)] private ButtonZl guildInfoStateButton;
    [Authored(Required = true)] private NLocalizedLabel guildInfoStateButtonLabel;
    [Authored(Required = true)] private NLocalizedLabel guildInfoLabel;
    [Authored(Required = true)] private NGroup onlineGroup;
    [Authored(Required = true)] private UILabel onlineMemberNumber;
    [Authored] private Color fullGuildLabelColor = Color.White;
    [Authored] private Color requestSentLabelColor = Color.White;

    private GuildInfoButtonState state;

    /// <summary>Raised when the guild or its members have changed.</summary>
    public event Action? Changed;

    /// <summary>For the player's own guild this is the object of the model.</summary>
    public GuildInfo GuildInfo { get; private set; }

    public bool IsMyGuild => GuildInfo.Tag == Guilds.GuildTag;
    public override bool CanBeClosed => true;

    private static GuildsModel Guilds => GuildsModel.Instance;

    private string? Sound => state switch
    {
        Join => "UI_GUILD_JOIN",
        SeeInvite => "UI_GUILD_INVITE_VIEW",
        Leave => "UI_GUILD_LEAVE_GUILD",
        _ => null,
    };

    public static GuildInfoPopup Show(GuildInfo guild) => new MenuScope().BackdropNoOverdraw().TitleAndBackButton("")
        .Open<GuildInfoPopup>(TemplatePath, popup => popup.GuildInfo = guild.Tag == Guilds.MyGuild?.Tag ? Guilds.MyGuild : guild);

    /// <summary>The number of online members is known only for the player's own guild.</summary>
    public void HideMembers(bool hide) => onlineGroup.VisibleAndEnabled = !hide && IsMyGuild;

    protected override void OnStart()
    {
        base.OnStart();
        foreach (var news in (EventType[])
        [
            GuildsModel.GuildInfoUpdated, GuildsModel.GuildMembershipChanged, GuildsModel.GuildChestInfoUpdated,
            GuildsModel.JoinRequestUpdated, GuildsModel.CardDonationRequestUpdated, GuildsModel.GuildInviteOrJoinRequestChanged,
        ])
        {
            SafeSubscribe(Guilds, news, Refresh);
        }
        GuildChatModel.Instance.MemberPresenceChanged += Refresh;
        GuildChatModel.Instance.LoggedIn += Refresh;
        this.OnButton(guildInfoStateButton, () => Sound, OnStateButtonClicked);
        ShowState();
        // A leader opens the page with the members if there are applications to answer.
        var hasWork = IsMyGuild && Guilds.UserIsLeaderOrCoLeader && Guilds.JoinRequests is [_, ..];
        tabController.InstantNavigateTo(hasWork ? MembersTabIndex : 0);
        SafeSubscribe(tabController.MyComponent, UITabsController.TabChanged, ShowPage);
        SafeSubscribe(StaticEventDispatcher, PopupClosingEnded, ShowName);
        ShowPage();
        ShowName();
        PanelsAdded();
        if (!IsMyGuild)
            return;
        // The message about being removed appears as soon as no popup is open.
        this.EndWithMembership();
        Guilds.CatchUpWithGuild();
    }

    protected override void EngineDestroy()
    {
        GuildChatModel.Instance.MemberPresenceChanged -= Refresh;
        GuildChatModel.Instance.LoggedIn -= Refresh;
        base.EngineDestroy();
    }

    /// <summary>The pages are side by side, and the screen is wider than one page, so the others are hidden.</summary>
    private void ShowPage() => tabController.Tabs.ForEach(page => page.VisibleAndEnabled = page.IsSelected);

    /// <summary>The name may change while another popup uses the header.</summary>
    private void ShowName()
    {
        if (PopupManager.Instance.TopPopup == MyComponent)
            ApplicationHeaderController.Instance?.ShowTitle(GuildInfo.Name);
    }

    private void Refresh()
    {
        if (IsMyGuild && Guilds.MyGuild is { } mine)
            GuildInfo = mine;
        ShowState();
        ShowName();
        Changed?.Invoke();
    }

    private GuildInfoButtonState DecideState() =>
        Guilds.IsInGuild ? IsMyGuild ? Leave : None
        : Guilds.GuildInvites.Any(invite => invite.GuildInfo.Tag == GuildInfo.Tag) ? SeeInvite
        : Guilds.GuildJoinRequests.Any(request => request.GuildInfo.Tag == GuildInfo.Tag && !request.IsRejected) ? RequestSent
        : GuildInfo.IsFull ? GuildFull
        : Join;

    private void ShowState()
    {
        state = DecideState();
        var key = state switch
        {
            Join => "guild_info_popup_state_button_join_title",
            SeeInvite => "guild_info_popup_state_button_see_invite_title",
            Leave => "guild_info_popup_state_button_leave_title",
            RequestSent => "guild_info_popup_state_button_request_sent_title",
            GuildFull => "guild_info_popup_state_button_full_guild_title",
            _ => null,
        };
        guildInfoStateButton.VisibleAndEnabled = Sound != null;
        if (state == Leave)
            guildInfoStateButton.SetGray();
        else
            guildInfoStateButton.SetBlue(true);
        guildInfoLabel.VisibleAndEnabled = state is RequestSent or GuildFull;
        guildInfoLabel.KeyTemplate = guildInfoStateButtonLabel.KeyTemplate = key;
        guildInfoLabel.Label!.Color = state == GuildFull ? fullGuildLabelColor : requestSentLabelColor;
        onlineMemberNumber.Text = GuildTexts.Share(GuildChatModel.Instance.AllOnlineMembers.Count, GuildInfo.MembersCount);
        HideMembers(!onlineGroup.Visible);
    }
}
