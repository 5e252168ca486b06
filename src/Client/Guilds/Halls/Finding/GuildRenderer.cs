/*
 * Draws every kind of row in a guild list with one renderer, which holds a separate group for each
 * kind of data. DataChanged shows the group that matches the data's type and fills it, and the
 * button handlers cast the same data back when pressed. Pressing a guild or an invitation goes
 * through OpenGuild, which requests the guild and opens its popup when the answer arrives. The
 * font sizes come from the surrounding GuildsScrollableList, so names in one list look alike.
 */
using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>
/// A row in a list of guilds. Its data is a <see cref="GuildInfo"/>, a <see cref="GuildInvite"/>, a refused
/// <see cref="UserGuildJoinRequestInfo"/>, the localization key of a heading, or <see cref="Spinner"/>.
/// </summary>
public sealed class GuildRenderer : NRenderer
{
    /// <summary>
    /// The numbers in a row are 4 smaller than the shared name size, but at least 30: a name size
    /// of 40 gives 36, while 32 would give 28 and is raised to 30.
    /// </summary>
    private const int NumbersSmallerBy = 4, SmallestNumbers = 30;

    /// <summary>Represents guilds that are still being loaded.</summary>
    public static readonly object Spinner = new();

    [Authored(Required = true)] private NGroup grpContent;
    [Authored(Required = true)] private UILabel guildName;
    [Authored(Required = true)] private UILabel guildDescription;
    [Authored(Required = true)] private UILabel guildLocation;
    [Authored(Required = true)] private UILabel numOfMembers;
    [Authored(Required = true)] private UILabel numOfBattles;
    [Authored(Required = true)] private UILabel guildCardsDonated;
    [Authored(Required = true)] private UITexture guildEmblem;
    [Authored(Required = true)] private UISprite guildTypeIcon;
    [Authored(Required = true)] private UILabel guildTypeName;
    [Authored(Required = true)] private NComponent bookmarkSprite;
    [Authored(Required = true)] private NLocalizedLabel header;
    [Authored(Required = true)] private NComponent spinnerGroup;
    [Authored(Required = true)] private GuildNotice refusal;
    [Authored(Required = true)] private GuildNotice invitation;

    private static GuildsModel Guilds => GuildsModel.Instance;

    /// <summary>Fetches the guild and shows it, unless another popup has been opened in the meantime.</summary>
    public static void OpenGuild(string tag)
    {
        // Remembered before the request, so that the callback can tell whether another popup has
        // come to the top while the answer was on its way.
        var top = PopupManager.Instance.TopPopupAddon;
        // The player's own guild is requested with an empty tag instead of its real one.
        Guilds.GetGuild(tag == Guilds.GuildTag ? "" : tag, (guild, status) =>
        {
            // A missing guild with a successful status means that it was deleted; otherwise the
            // request itself failed. Either message appears even if the player has left the guild
            // screen.
            if (guild == null)
                Toaster.ToastLocalized(status.IsSuccess() ? "guild_info_deleted_guild_message" : "guild_request_error");
            else if (MainMenuController.IsOnGuildScreen && PopupManager.Instance.TopPopupAddon == top)
                GuildInfoPopup.Show(guild);
        });
    }

    protected override void OnStart()
    {
        base.OnStart();
        // The cast relies on DataChanged, which enables this group only while the data is a
        // GuildInfo. The invitation's button depends on the same rule.
        this.OnButton(grpContent, "UI_GUILD_GUILD", () => OpenGuild(((GuildInfo)Data!).Tag));
        this.OnButton(invitation.Button, "UI_GUILD_INVITE_VIEW", () => OpenGuild(((GuildInvite)Data!).GuildInfo.Tag));
        this.OnButton(refusal.Button, "UI_GUILD_DENIED_MESSAGE_CLOSE",
            () => Guilds.RemoveJoinGuildRequest(Data as UserGuildJoinRequestInfo));
    }

    protected override void DataChanged()
    {
        base.DataChanged();
        // All five groups are set on each change, so a row that showed another kind of data before
        // keeps nothing of it. With null data all of them are hidden.
        grpContent.VisibleAndEnabled = Data is GuildInfo;
        invitation.VisibleAndEnabled = Data is GuildInvite;
        refusal.VisibleAndEnabled = Data is UserGuildJoinRequestInfo;
        header.VisibleAndEnabled = Data is string;
        // Compared by reference, because the spinner is a plain object without a type of its own
        // to match.
        spinnerGroup.VisibleAndEnabled = Data == Spinner;
        switch (Data)
        {
            case GuildInfo guild:
                Show(guild);
                break;
            case GuildInvite { GuildInfo: var guild } invite:
                invitation.Show(guild, NLocalization.Get("guild_invite_request_notification", [invite.UserName, guild.Name]));
                break;
            case UserGuildJoinRequestInfo { GuildInfo: var guild }:
                refusal.Show(guild, NLocalization.Get("guild_join_request_notification", [guild.Name]));
                break;
            case string key:
                header.KeyTemplate = key;
                break;
        }
    }

    private void Show(GuildInfo guild)
    {
        // The list measures its names before it passes the rows on, so the size is ready here. In
        // any other list the labels keep their sizes.
        if (List is GuildsScrollableList { FontSizeSync: var size })
        {
            guildName.OriginalFontSize = size;
            numOfMembers.OriginalFontSize = numOfBattles.OriginalFontSize = guildCardsDonated.OriginalFontSize =
                Math.Max(size - NumbersSmallerBy, SmallestNumbers);
        }
        guildEmblem.mainTexture = guild.Emblem.GetTexture(true);
        guildName.Text = guild.Name;
        guildDescription.Text = GuildTexts.Description(guild);
        // Of returns null for an unknown code or one that is not two characters long, and the row
        // then shows the name of the undefined country.
        guildLocation.Text = (CountryInfo.Of(guild) ?? CountryInfo.Undefined).LocalizedName;
        guildTypeIcon.SpriteName = GuildTexts.TypeIcon(guild.Type);
        guildTypeName.Text = GuildTexts.Type(guild.Type);
        // Both texts are processed at once, so that the resize of the parent below works with the
        // new texts and not with those of the previous guild.
        guildTypeName.ProcessTextImmediately();
        guildLocation.ProcessTextImmediately();
        guildTypeName.MyComponent.Parent!.ForceResize();
        numOfMembers.Text = GuildTexts.MemberCount(guild.MembersCount);
        numOfBattles.Text = guild.BattlesPlayed.ToAmountString();
        guildCardsDonated.Text = guild.CardsDonated.ToAmountString();
        bookmarkSprite.VisibleAndEnabled = Guilds.IsBookmarked(guild.Tag);
    }
}
