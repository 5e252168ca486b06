using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>A guild's emblem, description and statistics. Its button bookmarks another guild or edits the player's own.</summary>
public sealed class GuildHeaderGroup : NGroup
{
    [Authored(Required = true)] private UITexture emblem;
    [Authored(Required = true)] private UILabel guildName;
    [Authored(Required = true)] private UILabel guildID;
    [Authored(Required = true)] private UILabel guildDescription;
    [Authored(Required = true)] private UILabel guildType;
    [Authored(Required = true)] private UISprite guildTypeIcon;
    [Authored(Required = true)] private UILabel guildCountryName;
    [Authored(Required = true)] private UILabel guildMembers;
    [Authored(Required = true)] private UILabel minimumLevel;
    [Authored(Required = true)] private UILabel cardsDonated;
    [Authored(Required = true)] private UILabel battlePlayed;
    [Authored(Required = true)] private NComponent bookmarkButton;
    [Authored(Required = true)] private UISprite bookmarkButtonBackground;

    private GuildInfo guildInfo = new();
    private bool awaitsServer;

    private static GuildsModel Guilds => GuildsModel.Instance;
    private bool IsMyGuild => guildInfo.Tag == Guilds.GuildTag;

    public void PopulateGuildHeaderWithGuildInfo(GuildInfo guild)
    {
        guildInfo = guild;
        emblem.mainTexture = guild.Emblem.GetTexture(true);
        guildName.Text = guild.Name;
        guildID.Text = "#" + guild.Tag;
        guildDescription.Text = GuildTexts.Description(guild);
        guildType.Text = GuildTexts.Type(guild.Type);
        guildTypeIcon.SpriteName = GuildTexts.TypeIcon(guild.Type);
        var country = CountryInfo.Of(guild) ?? CountryInfo.Undefined;
        guildCountryName.Text = country.ShortName;
        guildCountryName.MyComponent.TooltipText = CountryInfo.Of(guild)?.LocalizedName;
        guildMembers.Text = GuildTexts.MemberCount(guild.MembersCount);
        minimumLevel.Text = guild.MinimumLevelToJoin.ToStringLookup();
        cardsDonated.Text = guild.CardsDonated.ToAmountString();
        battlePlayed.Text = guild.BattlesPlayed.ToAmountString();
        PopulateEditOrBookmarkButton();
    }

    protected override void OnStart()
    {
        base.OnStart();
        this.OnButton(bookmarkButton, "UI_GUILD_INFO_BOOKMARK_GUILD", OnButtonClicked);
        SafeSubscribe(Guilds, GuildsModel.BookmarksChanged, PopulateEditOrBookmarkButton);
    }

    private void PopulateEditOrBookmarkButton()
    {
        bookmarkButton.VisibleAndEnabled = !IsMyGuild || Guilds.UserIsLeaderOrCoLeader;
        bookmarkButtonBackground.SpriteName = IsMyGuild ? "ui_pickAvatar_editIcon"
            : Guilds.IsBookmarked(guildInfo.Tag) ? "ui_guilds_bookmark_btn_active"
            : "ui_guilds_bookmark_btn";
    }

    private void OnButtonClicked()
    {
        if (IsMyGuild)
            CreateGuildPopup.ShowInEditMode();
        else if (!awaitsServer && Guilds.IsBookmarked(guildInfo.Tag))
            Guilds.UnbookmarkGuild(guildInfo, Await("guild_info_unbookmark_message_toast", "guild_info_popup_unbookmark_faild"));
        else if (!awaitsServer)
            Guilds.BookmarkGuild(guildInfo, Await("guild_info_bookmark_message_toast", "guild_info_popup_bookmark_faild"));
    }

    private Action<GuildInfo, SimpleStatus> Await(string success, string failure)
    {
        awaitsServer = true;
        return (_, status) =>
        {
            awaitsServer = false;
            Toaster.ToastLocalized(status.IsSuccess() ? success : failure);
        };
    }
}
