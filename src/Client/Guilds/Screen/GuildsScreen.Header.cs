namespace Gloamcraft.Client;

/// <summary>
/// The header of the guild screen, which replaces that of the menu. It shows the player's guild and one main action per page.
/// </summary>
public sealed partial class GuildsScreen
{
    private static readonly Dimension CardRequestButtonIconDefaultWidth = new(53), CardRequestButtonIconTimerWidth = new(70);

    [Authored(Required = true)] private NGroup clanHeaderInfoGroup;
    [Authored(Required = true)] private UITexture clanHeaderEmblemTexture;
    [Authored(Required = true)] private UILabel clanHeaderNameLabel;
    [Authored(Required = true)] private UILabel clanHeaderOnlineLabel;
    [Authored(Required = true)] private NotificationGroupZl joinRequestskNotificationGroupZl;
    [Authored(Required = true)] private NGroup createGuildButton;
    [Authored(Required = true)] private NGroup cardsRequestButton;
    [Authored(Required = true)] private NComponent cardsRequestButtonIconSprite;
    [Authored(Required = true)] private NotificationGroupZl cardsRequestButtonNotificationGroup;
    [Authored(Required = true)] private GuildEventWidget guildEventWidget;

    public NGroup ClanHeaderInfoGroup => clanHeaderInfoGroup;
    public NGroup CardRequestButton => cardsRequestButton;

    public void SetGuildHeaderActive(bool clanInfoHeader, bool cardsRequest, bool createGuild, bool eventWidget)
    {
        createGuildButton.VisibleAndEnabled = createGuild;
        clanHeaderInfoGroup.VisibleAndEnabled = clanInfoHeader && Guilds.GuildInitialized;
        cardsRequestButton.Visible = cardsRequest && Guilds.GuildInitialized;
        cardsRequestButtonNotificationGroup.Data = NotificationType.GuildCardDonationButtonNotifications;
        RefreshCardsRequestButton();
        guildEventWidget.VisibleAndEnabled =
            eventWidget && Guilds.GuildInitialized && GuildsModel.GuildSettings.GuildEventEnabled;
        guildEventWidget.Refresh();
    }

    private void StartHeader()
    {
        this.OnButton(createGuildButton, "UI_GUILD_CREATE_GUILD", () =>
        {
            if (!Guilds.IsCreatingGuild)
                CreateGuildPopup.ShowInCreateMode();
        });
        this.OnButton(cardsRequestButton, "UI_GUILD_CARD_REQUEST", () => CardDonationChoosePopup.Show());
        this.OnButton(clanHeaderInfoGroup, "UI_GUILD_HEADER_INFO", OnGuildInfoClick);
        SafeSubscribe(Ticker.Instance, Ticker.TickEvent, RefreshCardsRequestButton);
        SafeSubscribe(Guilds, GuildsModel.CardDonationRequestSent, RefreshCardsRequestButton);
        SafeSubscribe(Guilds, GuildsModel.GuildInfoUpdated, RefreshGuildHeaderInfo);
        joinRequestskNotificationGroupZl.Data = NotificationType.JoinGuildRequestNotifications;
    }

    private void RefreshGuildHeaderInfo()
    {
        if (Guilds.MyGuild is not { } guild)
        {
            clanHeaderInfoGroup.VisibleAndEnabled = false;
            return;
        }
        clanHeaderNameLabel.Text = guild.Name;
        clanHeaderEmblemTexture.mainTexture = guild.Emblem.Texture;
        clanHeaderOnlineLabel.Text = GuildTexts.Share(Chat.AllOnlineMembers.Count, Guilds.Members?.Count ?? 0);
    }

    private void RefreshCardsRequestButton()
    {
        var mayAsk = Guilds.CanRequestCard;
        cardsRequestButton.Enabled = cardsRequestButton.Visible && mayAsk && !Guilds.IsRequestingCard;
        if (!cardsRequestButton.GlobalVisible)
            return;
        cardsRequestButton.MainLabel!.Label!.Text = mayAsk
            ? NLocalization.Get("guild_card_request_request_button")
            : TimeUtilsZl.GetRemainingTime(Guilds.MyCardRequestRemainingTime);
        cardsRequestButtonIconSprite.Sprite!.SpriteName =
            mayAsk ? "ui_guilds_cardDonate_icon" : "ui_guilds_cardDonate_timer_icon";
        cardsRequestButtonIconSprite.Width = mayAsk ? CardRequestButtonIconDefaultWidth : CardRequestButtonIconTimerWidth;
        cardsRequestButtonIconSprite.Parent!.ForceResize();
    }

    private static void OnGuildInfoClick()
    {
        if (GuildExits.EnsureNoOpenChallenge() && Guilds.MyGuild is { } guild)
            GuildInfoPopup.Show(guild);
    }
}
