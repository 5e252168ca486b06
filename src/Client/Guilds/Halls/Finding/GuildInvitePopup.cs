namespace Gloamcraft.Client;

/// <summary>A guild's invitation in short: its emblem, its name, and two answers.</summary>
public sealed class GuildInvitePopup : Popup
{
    private const string TemplatePath = "UIPrefabs/Guilds/GuildInvitePopup";

    [Authored(Required = true)] private NLocalizedLabel invitationLabel;
    [Authored(Required = true)] private UITexture guildEmblem;
    [Authored(Required = true)] private NComponent declineButton;
    [Authored(Required = true)] private NComponent acceptButton;

    private (Action? Decline, Action? Accept) answers;

    public static GuildInvitePopup Show(IGuildInfo guild, Action? onDecline, Action? onAccept) =>
        new MenuScope().Backdrop(fadesAway: true).Open<GuildInvitePopup>(TemplatePath, popup =>
        {
            popup.answers = (onDecline, onAccept);
            popup.invitationLabel.Label!.Text = NLocalization.Get("guild_invite_popup_title", [guild.Name]);
            popup.guildEmblem.mainTexture = guild.Emblem.GetTexture(true);
        });

    protected override void OnStart()
    {
        base.OnStart();
        this.OnButton(declineButton, "UI_GUILD_INVITE_DECLINE", () => Answer(answers.Decline));
        this.OnButton(acceptButton, "UI_GUILD_INVITE_ACCEPT", () => Answer(answers.Accept));
    }

    /// <summary>Once: a second press may land while it closes.</summary>
    private void Answer(Action? answer)
    {
        answers = default;
        answer?.Invoke();
        Close(forceClose: true);
    }
}
