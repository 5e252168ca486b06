namespace Gloamcraft.Client;

/// <summary>
/// Asks for confirmation before a guild is founded or an invitation is answered. The close button cancels without an answer.
/// </summary>
public sealed class GuildConfirmationPopup : Popup
{
    private const string TemplatePath = "UIPrefabs/Popups/Guild/Management/GuildConfirmationPopup";

    [Authored(Required = true)] private UILabel lblDescription;
    [Authored(Required = true)] private UITexture emblemTexture;
    [Authored(Required = true)] private CreateGuildButtonGroup createGuildButtonGroup;
    [Authored(Required = true)] private NComponent confirmJoinRequestContent;
    [Authored(Required = true)] private NComponent btnAccept;
    [Authored(Required = true)] private NComponent btnDecline;

    private GuildInfo guildInfo;
    private Action<bool>? onDone;

    /// <param name="onDone">Called with true when the request has been sent.</param>
    public static GuildConfirmationPopup ShowCreateGuildConfirmation(GuildInfo guild, Action<bool> onDone) =>
        Show(guild, true, onDone);

    public static GuildConfirmationPopup ShowJoinRequestConfirmation(GuildInfo guild, Action<bool> onDone) =>
        Show(guild, false, onDone);

    protected override void OnStart()
    {
        base.OnStart();
        this.OnButton(btnAccept, "UI_GUILD_INVITE_ACCEPT", () => Answer(true));
        this.OnButton(btnDecline, "UI_GUILD_INVITE_DECLINE", () => Answer(false));
    }

    private static GuildConfirmationPopup Show(GuildInfo guild, bool creates, Action<bool> onDone)
    {
        var scope = new MenuScope().Backdrop(fadesAway: true);
        return (creates ? scope.CurrenciesOnly() : scope.HideHeader())
            .Open<GuildConfirmationPopup>(TemplatePath, popup => popup.Fill(guild, creates, onDone));
    }

    private void Fill(GuildInfo guild, bool creates, Action<bool> answer)
    {
        guildInfo = guild;
        onDone = answer;
        confirmJoinRequestContent.VisibleEnabledAndIncludeInLayout = !creates;
        createGuildButtonGroup.Populate(creates, Create, isConfirmation: true);
        var key = creates ? "guild_create_confirmation" : "guild_invatation_to_join";
        TitleLabel!.Label!.Text = NLocalization.Get(key + "_title");
        lblDescription.Text = NLocalization.Get(key + "_description", [guild.Name]);
        emblemTexture.mainTexture = guild.Emblem.GetTexture(true);
    }

    private void Create()
    {
        AudioSystem.PostEvent("UI_GUILD_CREATE_GUILD_CONFIRM_RELEASE");
        if (onDone == null || !createGuildButtonGroup.CreateGuildCost.CanAfford(showBuyPopup: true))
            return;
        GuildsModel.Instance.CreateNewGuild(guildInfo, _ => CreateGuildPopup.ForgetConfirmed());
        Answer(true);
    }

    /// <summary>Handles only the first press, because a second one could arrive while the popup closes.</summary>
    private void Answer(bool isYes)
    {
        var listener = onDone;
        onDone = null;
        Close(forceClose: true);
        listener?.Invoke(isYes);
    }
}
