using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>Shows a member's contribution to the guild chest. A click opens the member's profile.</summary>
public sealed class GuildEventContributorRenderer : NRenderer
{
    [Authored(Required = true)] private UILabel numberLabel;
    [Authored(Required = true)] private UILabel memberName;
    [Authored(Required = true)] private UILabel role;
    [Authored(Required = true)] private UILabel lastContributionLabel;
    [Authored(Required = true)] private UILabel victories;
    [Authored(Required = true)] private AvatarGroup avatar;
    [Authored(Required = true)] private NComponent fbSprite;

    private long userId;

    protected override void OnStart()
    {
        base.OnStart();
        this.OnButton(this, "UI_GUILD_INFO_CELL", ShowProfile);
    }

    protected override void DataChanged()
    {
        base.DataChanged();
        if (Data is not GuildEventRendererData { Contributor: { } contributor })
            return;
        userId = contributor.userId;
        var user = GuildsModel.Instance.GetSenderUser(userId);
        numberLabel.Text = Index.ToStringLookup() + ".";
        memberName.Text = user.name;
        avatar.ShowMember(user);
        fbSprite.Visible = FriendsModel.Instance.GetFriend(userId) != null;
        victories.Text = contributor.amount.ToStringLookup();
        lastContributionLabel.Text = TimeUtilsZl.GetDescriptiveTime(
            TimeUtils.TimeSpanBetweenEpochs(Game.Clock.CurrentTime, contributor.lastContributedTimestamp));
        role.Text = GuildTexts.Role(GuildsModel.Instance.MyGuild?.GetClanMemberInfo(userId)?.role ?? ClanRole.ClanOutcast);
    }

    private void ShowProfile()
    {
        if (userId == UserModel.Instance.UserId)
            UserDetailsPopup.ShowMe();
        else
            GuildExits.ShowProfile(this, userId);
    }
}
