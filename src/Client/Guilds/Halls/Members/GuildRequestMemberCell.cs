using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>Shows a player who wants to join, with buttons to accept and refuse.</summary>
public sealed class GuildRequestMemberCell : GuildPlayerCell
{
    [Authored(Required = true)] private NComponent denyButton;
    [Authored(Required = true)] private NComponent acceptButton;

    private JoinRequestInfo joinRequest;

    public override void Populate(GuildInfoCellData row)
    {
        joinRequest = row.JoinRequest!;
        ShowPlayer(joinRequest.userId, joinRequest.userInfo);
    }

    protected override void OnStart()
    {
        base.OnStart();
        this.OnButton(denyButton, "UI_GUILD_INFO_DENY_BUTTON", () => Answer(false));
        this.OnButton(acceptButton, "UI_GUILD_INFO_ACCEPT_BUTTON", () => Answer(true));
    }

    private void Answer(bool accepts)
    {
        string name = UserName, success = accepts ? "guild_request_accept_user_message" : "guild_request_denay_user_message";
        Guilds.RespondToJoinRequest(joinRequest, accepts,
            (status, _) => Toaster.ToastLocalized(status.IsSuccess() ? success : "guild_info_popup_request_error", name));
    }
}
