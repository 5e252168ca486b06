using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>The actions of the main button: joining, answering an invitation and leaving.</summary>
public sealed partial class GuildInfoPopup
{
    internal const string AnswerFailed = "guild_info_popup_responde_to_guild_invite_faild";
    private const string JoinFailed = "guild_info_popup_join_guild_faild";
    private const string LeaveFailed = "guild_info_popup_leave_guild_faild";

    private bool awaitsServer;

    private void OnStateButtonClicked()
    {
        if (awaitsServer)
            return;
        if (state == GuildInfoButtonState.Join)
            JoinOrApply();
        else if (state == GuildInfoButtonState.SeeInvite)
            GuildConfirmationPopup.ShowJoinRequestConfirmation(GuildInfo, AnswerInvitation);
        else if (state == GuildInfoButtonState.Leave && Guilds.MyGuild != null)
            AskBeforeLeaving();
    }

    private void JoinOrApply()
    {
        if (UserModel.Instance.Level < GuildInfo.MinimumLevelToJoin)
            Toaster.ToastLocalized("guild_info_popup_user_not_good_level_message", GuildInfo.MinimumLevelToJoin.ToStringLookup());
        else if (GuildInfo.Type == ClanType.PublicClan)
            Guilds.JoinOpenGuild(GuildInfo, Await(JoinFailed, CloseNow));
        else if (GuildInfo.Type == ClanType.PrivateClan)
            Guilds.RequestToJoinGuild(GuildInfo, Await(JoinFailed, ShowState));
        else if (GuildInfo.Type == ClanType.ClosedClan)
            Toaster.ToastLocalized("guild_info_message_closed_guild");
    }

    private void AnswerInvitation(bool accepts)
    {
        if (Guilds.GuildInvites.All(invitation => invitation.GuildInfo.Tag != GuildInfo.Tag))
        {
            // The invitation expired while the question was open.
            Toaster.ToastLocalized(AnswerFailed);
            ShowState();
            return;
        }
        var onAnswer = Await(AnswerFailed, CloseNow);
        Guilds.RespondToGuildInvite(GuildInfo.Tag, accepts, (_, _, status) => onAnswer(status));
    }

    private void AskBeforeLeaving()
    {
        if (Guilds.MyRole != ClanRole.ClanLeader)
        {
            GuildAlerts.Show(
                "guild_leave_popup_title", "guild_leave_popup_message", "leave_guild_popup_confirm_button", LeaveGuild,
                "leave_guild_popup_cancel_button", isFarewell: true);
        }
        else if (Guilds.MyGuild!.MembersCount > 1)
        {
            GuildAlerts.Show("guild_leave_popup_promotion_needed_title", "guild_leave_popup_promotion_needed_message",
                "leave_guild_popup_promotion_needed_confirm_button");
        }
        else
        {
            GuildAlerts.Show("guild_leave_popup_not_enought_member_title", "guild_leave_popup_not_enought_member_message",
                "leave_guild_popup_not_enough_member_confirm_button", AskBeforeEnding,
                "leave_guild_popup_not_enough_member_cancel_button", isFarewell: true);
        }
    }

    private void AskBeforeEnding() =>
        GuildAlerts.Show("guild_leave_popup_delete_guild_title", "guild_leave_popup_delete_guild_message",
            "leave_guild_popup_delete_guild_confirm_button", LeaveGuild, "leave_guild_popup_delete_guild_cancel_button",
            isFarewell: true);

    private void LeaveGuild()
    {
        // While the question was open, somebody may have joined or made the player the leader.
        if (Guilds is { MyRole: ClanRole.ClanLeader, MyGuild.MembersCount: > 1 })
            AskBeforeLeaving();
        else
            Guilds.LeaveGuild(Await(LeaveFailed, CloseNow));
    }

    private void CloseNow() => Close(forceClose: true);

    /// <summary>
    /// The button is disabled until the response arrives. The popup may have been closed by then. If it was opened again and the
    /// same request sent twice, the second refusal is no failure.
    /// </summary>
    private Action<SimpleStatus> Await(string failure, Action onSuccess)
    {
        awaitsServer = true;
        return status =>
        {
            awaitsServer = false;
            if (status.IsSuccess() && this.Alive())
                onSuccess();
            else if (!status.IsSuccess() && failure != (Guilds.IsInGuild ? JoinFailed : LeaveFailed))
                Toaster.ToastLocalized(failure);
        };
    }
}
