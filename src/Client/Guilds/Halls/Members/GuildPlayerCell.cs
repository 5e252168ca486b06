namespace Gloamcraft.Client;

/// <summary>The row of a member or an applicant. A click opens the player's profile.</summary>
public abstract class GuildPlayerCell : GuildInfoCell
{
    [Authored(Required = true)] private NComponent clickableGroup;
    [Authored(Required = true)] private UILabel userName;
    [Authored(Required = true)] private UILabel level;
    [Authored(Required = true)] private AvatarGroup avatar;
    [Authored(Required = true)] private NComponent fbSprite;

    protected long UserId { get; private set; } = GuildInfoMemberTab.Nobody;
    protected string UserName => userName.Text ?? "";
    protected bool IsMe => UserId == UserModel.Instance.UserId;

    protected override void OnStart()
    {
        base.OnStart();
        this.OnButton(clickableGroup, "UI_GUILD_INFO_CELL", ShowProfile);
    }

    protected void ShowPlayer(long userId, Protocol.UserInfo? profile)
    {
        UserId = userId;
        var user = IsMe ? UserModel.Instance.UserInfo : profile?.ToUserInfo() ?? UserInfo.NullUser;
        avatar.Data = user;
        userName.Text = user.UserName;
        level.Text = user.Level.ToStringLookup();
        fbSprite.Visible = FriendsModel.Instance.GetFriend(userId) != null;
    }

    private void ShowProfile()
    {
        if (IsMe)
            UserDetailsPopup.ShowMe();
        else
            UserDetailsPopup.Fetch(this, UserId);
    }
}
