using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>Shows a guild's invitation with its emblem, its name, the sender and two buttons.</summary>
public sealed class GuildInvitePopup : Popup
{
    private const string TemplatePath = "UIPrefabs/Guilds/GuildInvitePopup";

    [Authored(Required = true)] private NLocalizedLabel invitationLabel, inviterLabel;
    [Authored(Required = true)] private UITexture guildEmblem;
    [Authored(Required = true)] private NComponent declineButton;
    [Authored(Required = true)] private NComponent acceptButton;

    private (Action? Decline, Action? Accept) answers;

    private static GuildsModel Guilds => GuildsModel.Instance;

    /// <summary>
    /// Shows the invitation as soon as the menu is free, if it is still valid. If the player closes it without an answer, it
    /// stays in the list of guilds.
    /// </summary>
    public static void Offer(GuildInvite invite) => PopupScheduler.Instance.ScheduleShowing(() =>
    {
        if (Guilds.IsInGuild || !Guilds.GuildInvites.Contains(invite))
            PopupScheduler.Instance.NextAction();
        else
            Show(invite, () => Answer(invite, accepts: false), () => Answer(invite, accepts: true));
    });

    public static GuildInvitePopup Show(GuildInvite invite, Action? onDecline, Action? onAccept) =>
        new MenuScope().Backdrop(fadesAway: true).HideHeader().Open<GuildInvitePopup>(TemplatePath, popup =>
        {
            var guild = invite.GuildInfo;
            popup.answers = (onDecline, onAccept);
            popup.invitationLabel.Label!.Text = NLocalization.Get("guild_invite_popup_title", [guild.Name]);
            popup.inviterLabel.Label!.Text =
                NLocalization.Get("guild_invite_request_notification", [invite.UserName, guild.Name]);
            popup.guildEmblem.mainTexture = guild.Emblem.GetTexture(true);
        });

    protected override void OnStart()
    {
        base.OnStart();
        this.OnButton(declineButton, "UI_GUILD_INVITE_DECLINE", () => Answer(answers.Decline));
        this.OnButton(acceptButton, "UI_GUILD_INVITE_ACCEPT", () => Answer(answers.Accept));
    }

    private static void Answer(GuildInvite invite, bool accepts)
    {
        if (!Guilds.GuildInvites.Contains(invite))
            Toaster.ToastLocalized(GuildInfoPopup.AnswerFailed);
        else
            Guilds.RespondToGuildInvite(invite.GuildInfo.Tag, accepts, OnAnswered);
    }

    private static void OnAnswered(GuildInvite invite, bool accepts, SimpleStatus status)
    {
        if (!status.IsSuccess())
            Toaster.ToastLocalized(GuildInfoPopup.AnswerFailed);
        else if (accepts)
            MainMenuController.Instance?.NavigateToGuilds();
    }

    /// <summary>The answers are cleared, because a second press could arrive while the popup closes.</summary>
    private void Answer(Action? answer)
    {
        answers = default;
        answer?.Invoke();
        Close(forceClose: true);
    }
}
