namespace Gloamcraft.Client;

/// <summary>The last row. It opens the player's list of friends, who can be invited from their profiles.</summary>
public sealed class GuildInviteMemberCell : GuildInfoCell
{
    [Authored(Required = true)] private NComponent inviteButton;

    public override void Populate(GuildInfoCellData row)
    {
    }

    protected override void OnStart()
    {
        base.OnStart();
        var popup = Tab.Popup;
        this.OnButton(inviteButton, "UI_GUILD_INFO_INVITE_BUTTON", () => GuildAlerts.Show(
            "invite_guild_membres_popup_title", "invite_guild_members_popup_message", "invite_guild_mebres_popup_button_title",
            () =>
            {
                popup.Close(forceClose: true);
                MainMenuController.Instance?.NavigateToFriendsLeaderboard();
            }));
    }
}
