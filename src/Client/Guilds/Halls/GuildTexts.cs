using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>Texts that all guild screens use.</summary>
public static class GuildTexts
{
    /// <summary>
    /// The descriptions of the guilds that the server founds itself. It stores them in English, and these keys translate
    /// them.
    /// </summary>
    private static readonly string[] ServerDescriptions =
    [
        "guild_motto_lantern_keepers", "guild_motto_mossy_hollow", "guild_motto_ember_court", "guild_motto_midnight_circle",
    ];

    /// <summary>Descriptions written by players are not changed.</summary>
    public static string Description(IGuildInfo guild) =>
        Array.Find(ServerDescriptions, key => NLocalization.Get(key, fromDefaultLocale: true) == guild.Description) is { } found
            ? NLocalization.Get(found)
            : guild.Description;

    public static string Role(ClanRole role) => NLocalization.Get("guild_info_popup_role_" + role);

    public static string Type(ClanType type) => NLocalization.Get("guild_type_" + type);

    public static string TypeIcon(ClanType type) => type switch
    {
        ClanType.PublicClan => "ui_guilds_openGuild_icon",
        ClanType.PrivateClan => "ui_guilds_lock_icon",
        _ => "ui_guilds_invitationOnlyGuild_icon",
    };

    public static string Share(int part, int whole) => $"{part.ToAmountString()}/{whole.ToAmountString()}";

    public static string MemberCount(int members) => Share(members, GuildsModel.GuildSettings.MaxNumberOfMemberPerGuild);
}
