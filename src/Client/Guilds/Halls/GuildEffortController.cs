using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>The section of a profile about the player's guild, with a button for the action that is possible.</summary>
public sealed class GuildEffortController : Addon<NComponent>
{
    [Authored(Required = true)] private UILabel leftGuildTitle;
    [Authored(Required = true)] private UILabel middleGuildTitle;
    [Authored(Required = true)] private UILabel rightGuildTitle;
    [Authored(Required = true)] private NComponent rightTitleSprite;
    [Authored(Required = true)] private UITexture emblemTexture;
    [Authored(Required = true)] private NLocalizedLabel noGuildLabel;
    [Authored(Required = true)] private NComponent cardsDonatedContent;
    [Authored(Required = true)] private NComponent chestsDonatedContent;
    [Authored(Required = true)] private UILabel lblCardsDonated;
    [Authored(Required = true)] private UILabel lblChestsDonated;
    [Authored(Required = true)] private UILabel lblCardsOfGuild;
    [Authored(Required = true)] private UILabel lblChestsOfGuild;
    [Authored(Required = true)] private NComponent btnGuild;
    [Authored(Required = true)] private NLocalizedLabel lblForGuildBtn;

    private UserInfo userInfo = UserInfo.NullUser;
    private UserGuildEffort guildEffort = new();
    private Action? onGuildButtonPressAction;
    private bool isVisiting;

    private static GuildsModel Guilds => GuildsModel.Instance;
    private bool GuildsAreLocked => GuildsModel.GuildSettings.GuildsLocked(userInfo.Level);
    private bool IsMyProfile => userInfo.UserId == UserModel.Instance.UserId;

    /// <param name="effort">Null while the data is unknown. The section is then hidden.</param>
    public void Populate(UserInfo user, UserGuildEffort? effort)
    {
        MyComponent.VisibleAndEnabled = effort != null;
        userInfo = user;
        guildEffort = effort ?? new UserGuildEffort();
        Refresh();
    }

    public void Refresh()
    {
        FillTitle();
        FillContent();
        (var key, onGuildButtonPressAction) = ChooseButton();
        btnGuild.VisibleEnabledAndIncludeInLayout = key != null;
        lblForGuildBtn.KeyTemplate = key;
    }

    protected override void EngineStart()
    {
        base.EngineStart();
        this.OnButton(btnGuild, "UI_PROFILE_GUILD", () => onGuildButtonPressAction?.Invoke());
    }

    private static void GoToGuilds()
    {
        PopupManager.Instance.CloseTopPopup();
        MainScreenActionMutex.Instance?.Release();
        MainMenuController.Instance?.NavigateToGuilds();
    }

    private void FillTitle()
    {
        var isIn = guildEffort.IsInGuild;
        leftGuildTitle.Text = isIn
            ? NLocalization.Get("user_details_left_title_guilds_in_guild", [guildEffort.Name ?? ""])
            : NLocalization.Get("user_details_left_title_guilds_locked");
        middleGuildTitle.Text = isIn ? $" ({GuildTexts.Role(guildEffort.UsersRole)})" : "";
        emblemTexture.mainTexture = (isIn ? guildEffort.Emblem : GuildEmblem.NoEmblem).GetTexture(true);
        rightTitleSprite.VisibleEnabledAndIncludeInLayout = isIn;
        rightGuildTitle.Text = GuildsAreLocked
            ? NLocalization.Get(
                "user_details_right_title_guilds_locked", [GuildsModel.GuildSettings.LevelToUnlockGuilds.ToStringLookup()])
            : isIn ? GuildTexts.MemberCount(guildEffort.NumOfMembers) : "";
        var secondLine = rightTitleSprite.Parent!;
        secondLine.VisibleEnabledAndIncludeInLayout = rightGuildTitle.Text != "";
        secondLine.ForceResize();
        secondLine.Parent!.ForceResize();
    }

    private void FillContent()
    {
        var hasNumbers = !GuildsAreLocked && (guildEffort.IsInGuild || guildEffort.WasInGuild);
        cardsDonatedContent.VisibleAndEnabled = chestsDonatedContent.VisibleAndEnabled = hasNumbers;
        noGuildLabel.VisibleAndEnabled = !hasNumbers;
        lblCardsDonated.Text = guildEffort.CardsDonated.ToAmountString();
        lblCardsOfGuild.Text = guildEffort.CardsDonatedGuildTotal.ToAmountString();
        lblChestsDonated.Text = guildEffort.BattleCurrencyEarned.ToAmountString();
        lblChestsOfGuild.Text = guildEffort.BattleCurrencyEarnedGuildTotal.ToAmountString();
        noGuildLabel.KeyTemplate = IsMyProfile ? "user_details_guilds_no_guild"
            : GuildsAreLocked ? "user_details_guilds_locked"
            : Guilds.IsInGuild ? "user_details_guilds_never_been_im_in_guild"
            : "user_details_guilds_no_guild";
    }

    private (string? Key, Action? Action) ChooseButton() =>
        GuildsAreLocked || IsMyProfile && guildEffort.IsInGuild ? (null, null)
        : guildEffort.IsInGuild ? ("user_details_guilds_in_guild", Visit)
        : IsMyProfile || !Guilds.IsInGuild ? ("user_details_guilds_not_in_guild_im_not_in_guild_button", GoToGuilds)
        : ("user_details_guilds_not_in_guild_im_in_guild_button", Invite);

    private void Visit()
    {
        if (isVisiting)
            return;
        isVisiting = true;
        Guilds.GetGuild(guildEffort.Tag ?? "", (guild, _) =>
        {
            isVisiting = false;
            if (guild == null)
                Toaster.ToastLocalized("guild_request_error");
            else if (this.Alive())
                GuildInfoPopup.Show(guild);
        });
    }

    private void Invite()
    {
        if (!FriendsModel.Instance.IsFriend(userInfo.UserId))
        {
            Toaster.ToastLocalized("guilds_could_not_invite_user_not_friend");
            return;
        }
        Guilds.InviteUserToGuild(userInfo.UserId, status =>
            Toaster.ToastLocalized(status.IsSuccess() ? "guilds_friend_invited_toast" : "guilds_could_not_invite_user"));
    }
}
