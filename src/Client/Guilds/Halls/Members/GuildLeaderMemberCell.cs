using Gloamcraft.Protocol;
using static Gloamcraft.Protocol.ClanRole;

namespace Gloamcraft.Client;

/// <summary>
/// The row of a member as seen by a leader or co-leader. Buttons for promotion and demotion slide in over the numbers.
/// </summary>
public sealed class GuildLeaderMemberCell : GuildMemberCell
{
    private const float SlideSeconds = 0.4f, FadeSeconds = 0.2f;

    [Authored(Required = true)] private NComponent expandButton;
    [Authored(Required = true)] private NComponent arrow;
    [Authored(Required = true)] private NComponent details;

    /// <summary>Its parent is the area into which it slides.</summary>
    [Authored(Required = true)] private NComponent promotionGroup;
    [Authored(Required = true)] private NComponent promoteButton;
    [Authored(Required = true)] private NComponent kickButton;
    [Authored(Required = true)] private NLocalizedLabel kickButtonLabel;

    private bool isExpanded;
    private bool isChanging;
    private float openness;
    private int slides;

    public override void Populate(GuildInfoCellData row)
    {
        var isAnother = row.MemberInfo!.userId != UserId;
        base.Populate(row);
        kickButtonLabel.KeyTemplate =
            Member.role == ClanRegular ? "guild_info_popup_kick_title" : "guild_info_popup_demote_title";
        if (!isAnother)
            return;
        slides++;
        isExpanded = Tab.SelectedUserId == UserId;
        Open(isExpanded ? 1 : 0);
    }

    public void FollowSelection()
    {
        if (isExpanded == (Tab.SelectedUserId == UserId))
            return;
        isExpanded = !isExpanded;
        var slide = ++slides;
        AddAnimation(share =>
        {
            if (slide == slides)
                Open(share);
        }, EasingFunctions.EaseInOutSine, openness, isExpanded ? 1 : 0, SlideSeconds);
    }

    protected override void OnStart()
    {
        base.OnStart();
        this.OnButton(expandButton, "UI_GUILD_INFO_EXPAND_MEMBER_CELL",
            () => Tab.SelectedUserId = isExpanded ? GuildInfoMemberTab.Nobody : UserId);
        this.OnButton(promoteButton, "UI_GUILD_INFO_PROMOTE_BUTTON", Promote);
        this.OnButton(kickButton, "UI_GUILD_INFO_KICK_BUTTON", Demote);
    }

    private void Open(float share)
    {
        openness = share;
        promotionGroup.VisibleAndEnabled = share > 0;
        promotionGroup.X = (1 - share) * promotionGroup.Width / 2;
        promotionGroup.Alpha = Scalar.Clamp01(2 * share - 0.5f);
        details.Alpha = Scalar.Clamp01(1 - 2 * share);
        arrow.RotateTo(180 * share);
    }

    private void Promote()
    {
        const string Full = "guild_info_popup_promote_member_popup_", HandOver = "guild_info_popup_promote_popup_";
        if (IsMe)
            Toaster.ToastLocalized("change_role_error_message_client");
        else if (Member.role == ClanLeader)
            Toaster.ToastLocalized("guild_info_popup_promoting_leader");
        else if (Member.role == ClanColeader && Guilds.MyRole != ClanLeader)
            Toaster.ToastLocalized("guild_info_popup_promote_coleader_error");
        else if (Member.role == ClanColeader)
            Ask(HandOver, ClanLeader);
        else if (Guilds.NumberOfCoLeaders >= GuildsModel.GuildSettings.MaxNumberOfCoLeadersPerGuild)
            GuildAlerts.Show(Full + "title", Full + "description", Full + "button_title");
        else
            ChangeRole(Member, ClanColeader);
    }

    private void Demote()
    {
        if (IsMe)
            Toaster.ToastLocalized("change_role_error_message_client");
        else if (Member.role == ClanLeader)
            Toaster.ToastLocalized("guild_info_popup_removing_leader");
        else if (Member.role == ClanColeader)
            ChangeRole(Member, ClanRegular);
        else
            Ask("guild_info_popup_remove_member_popup_", ClanOutcast);
    }

    /// <summary>The member is stored now, because the row may show another one when the question is answered.</summary>
    private void Ask(string texts, ClanRole newRole)
    {
        var member = Member;
        GuildAlerts.Show(
            texts + "title", texts + "description", texts + "button_title", () => ChangeRole(member, newRole), name: UserName,
            isFarewell: newRole == ClanOutcast);
    }

    /// <summary>
    /// The element that will change fades out and in again. The request is sent immediately, but the list does not show its
    /// result before the element is invisible.
    /// </summary>
    private void ChangeRole(ClanMemberInfo member, ClanRole newRole)
    {
        if (isChanging || member.role == newRole)
            return;
        isChanging = true;
        var tab = Tab;
        var fading = newRole == ClanOutcast ? this : (NComponent)role;
        tab.Fade(fading, 1, 0, FadeSeconds, () => tab.Fade(fading, 0, 1, FadeSeconds, () => isChanging = false));
        tab.PopulateListAfter(FadeSeconds);
        Guilds.ChangeMemberRole(member, newRole, status =>
        {
            if (!status.IsSuccess())
                Toaster.ToastLocalized("guild_info_popup_change_role_error");
            else if (tab.OrNull()?.SelectedUserId == member.userId)
                tab.SelectedUserId = GuildInfoMemberTab.Nobody;
        });
    }
}
