using Gloamcraft.Protocol;
using static Gloamcraft.Protocol.FriendlyBattleRequestInfo;

namespace Gloamcraft.Client;

/// <summary>
/// A friendly battle. It shows the challenger with a button to accept or cancel, or the player who has accepted.
/// </summary>
public sealed class GuildChatMessageRendererChallange : NRenderer
{
    [Authored(Required = true)] private AvatarGroup senderAvatarGroup;
    [Authored(Required = true)] private UILabel senderNameLabel;
    [Authored(Required = true)] private AvatarGroup opponentAvatarGroup;
    [Authored(Required = true)] private UILabel opponentLabel;
    [Authored(Required = true)] private UILabel clanBattleMessageLabel;
    [Authored(Required = true)] private NGroup clanBattlePlayButton;
    [Authored(Required = true)] private NGroup clanBattleCancelButton;
    [Authored(Required = true)] private NComponent spinner;
    [Authored] private Color waitingColor;

    private FriendlyBattleRequestInfo? clanBattleRequestInfo;

    private static GuildsModel Guilds => GuildsModel.Instance;

    protected override void OnStart()
    {
        base.OnStart();
        this.OnButton(clanBattlePlayButton, "UI_GUILD_CHALLENGE_ACCEPT", Accept);
        this.OnButton(clanBattleCancelButton, "UI_GUILD_CHALLENGE_CANCEL", Guilds.CancelClanFriendlyBattle);
        foreach (var avatar in (AvatarGroup[])[senderAvatarGroup, opponentAvatarGroup])
            this.OnButton(avatar, "UI_GUILD_CHAT_AVATAR", () => GuildExits.ShowProfile(this, avatar.User?.UserId));
    }

    protected override void DataChanged()
    {
        base.DataChanged();
        if (Data is not ChatMessage message)
            return;
        var request = clanBattleRequestInfo = message.DecodeParameter<FriendlyBattleRequestInfo>();
        var challenger = Guilds.GetSenderUser(request.userInfo?.userId ?? 0);
        senderNameLabel.Text = challenger.name;
        senderAvatarGroup.ShowMember(challenger);
        clanBattleMessageLabel.Text = string.IsNullOrWhiteSpace(request.tauntMessage)
            ? NLocalization.Get("guild_clan_challenge_placeholder")
            : request.tauntMessage;

        bool isOpen = request.status == ChallengeStatus.ChallengeCreated, isOwn = challenger.userId == UserModel.Instance.UserId;
        var opponent = isOpen ? null : Guilds.GetSenderUser(request.opponentUser?.userId ?? 0);
        opponentAvatarGroup.ShowMember(opponent);
        opponentLabel.Text = opponent?.name ?? NLocalization.Get("guild_chat_message_battle_waiting");
        opponentLabel.Color = isOpen ? waitingColor : Color.White;
        spinner.Visible = isOpen;
        clanBattleCancelButton.VisibleAndEnabled = isOpen && isOwn;
        clanBattlePlayButton.VisibleAndEnabled = isOpen && !isOwn;
    }

    private void Accept()
    {
        if (!GuildExits.EnsureNoOpenChallenge() || clanBattleRequestInfo?.userInfo is not { } challenger)
            return;
        Guilds.AcceptClanFriendlyBattle(challenger);
        clanBattlePlayButton.Enabled = false;
    }
}
