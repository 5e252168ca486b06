namespace Gloamcraft.Client;

/// <summary>Takes the words with which the player challenges the guild.</summary>
public sealed class GuildFriendlyBattlePopup : Popup
{
    public const string PopupPath = "UIPrefabs/Guilds/GuildFriendlyBattlePopup";

    [Authored(Required = true)] private NGroup challengeButton;

    /// <summary>Its own hint stands in it while it is empty.</summary>
    [Authored(Required = true)] private NTextField messageInput;

    /// <summary>The whole taunt as the guild will read it: the field shows only its end.</summary>
    [Authored(Required = true)] private UILabel inputLabelHack;

    private Action? onChallengeSent;

    public static GuildFriendlyBattlePopup Show(Action? onChallengeSent) => new MenuScope().Backdrop(fadesAway: true).HideHeader()
        .Open<GuildFriendlyBattlePopup>(PopupPath, popup =>
        {
            popup.onChallengeSent = onChallengeSent;
            popup.messageInput.MaximumNumberOfCharacters = GuildChatModel.Instance.MaximumMessageLength;
            popup.MirrorText();
        });

    /// <summary>A click beside the field must not cost the player what was typed.</summary>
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
