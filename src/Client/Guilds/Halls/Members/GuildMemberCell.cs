using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>Shows a member and the member's contributions to the guild.</summary>
public class GuildMemberCell : GuildPlayerCell
{
    public const float HalfBlink = 0.3f;

    [Authored(Required = true)] protected NLabel role;
    [Authored(Required = true)] private UILabel numberLabel;
    [Authored(Required = true)] private UILabel cardNumber;
    [Authored(Required = true)] private UILabel victories;
    [Authored(Required = true)] private NComponent statusGroup;

    protected ClanMemberInfo Member { get; private set; }

    public override void Populate(GuildInfoCellData row)
    {
        Member = row.MemberInfo!;
        ShowPlayer(Member.userId, Member.userInfo);
        numberLabel.Text = row.Number.ToStringLookup() + ".";
        role.Label!.Text = GuildTexts.Role(Member.role);
        cardNumber.Text = Member.cardsDonated.ToAmountString();
        victories.Text = Tab.VictoriesOf(Member).ToAmountString();
        statusGroup.Visible = Tab.Popup.IsMyGuild && GuildChatModel.Instance.AllOnlineMembers.Contains(Member.userId);
    }

    public void AnimateMemberCell() => this.Fade(this, Alpha, 0, HalfBlink, () => this.Fade(this, 0, 1, HalfBlink));
}
