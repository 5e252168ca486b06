namespace Gloamcraft.Client;

/// <summary>Asks for the message with which the player challenges the guild.</summary>
public sealed class GuildFriendlyBattlePopup : Popup
{
    public const string PopupPath = "UIPrefabs/Guilds/GuildFriendlyBattlePopup";

    [Authored(Required = true)] private NGroup challengeButton;

    /// <summary>It shows its own hint while it is empty.</summary>
    [Authored(Required = true)] private NTextField messageInput;

    /// <summary>Shows the whole message as the guild will see it, because the input field shows only its end.</summary>
    [Authored(Required = true)] private UILabel inputLabelHack;

    private Action? onChallengeSent;

    public static GuildFriendlyBattlePopup Show(Action? onChallengeSent) => new MenuScope().Backdrop(fadesAway: true).HideHeader()
        .Open<GuildFriendlyBattlePopup>(PopupPath, popup =>
        {
            popup.onChallengeSent = onChallengeSent;
            popup.messageInput.MaximumNumberOfCharacters = GuildChatModel.Instance.MaximumMessageLength;
            popup.MirrorText();
        });

    /// <summary>A click outside the field must not close the popup and discard the text.</summary>
    public override void PerformDefaultAction()
    {
    }

    protected override void Subscribe()
    {
        base.Subscribe();
        this.EndWithMembership();
        this.OnButton(challengeButton, "UI_GUILD_CHALLENGE_CONFIRM", SendChallenge);
        SafeSubscribe(messageInput, TextInputEvents.OnTextChanged, () =>
        {
            challengeButton.Enabled = !string.IsNullOrWhiteSpace(messageInput.Text);
            MirrorText();
        });
    }

    private void MirrorText() => inputLabelHack.Text =
        string.IsNullOrWhiteSpace(messageInput.Text) ? NLocalization.Get("guild_clan_challenge_placeholder") : messageInput.Text;

    private void SendChallenge()
    {
        challengeButton.Enabled = false;
        onChallengeSent?.Invoke();
        GuildsModel.Instance.RequestClanFriendlyBattle(messageInput.Text ?? "");
        Close(forceClose: true);
    }
}
