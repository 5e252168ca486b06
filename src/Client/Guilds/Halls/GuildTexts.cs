using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>What all screens of guilds say in the same way.</summary>
public static class GuildTexts
{
    /// <summary>Of the guilds that the server has founded itself, and described in English.</summary>
    private static readonly string[] Mottos =
    [
        "guild_motto_lantern_keepers", "guild_motto_mossy_hollow", "guild_motto_ember_court", "guild_motto_midnight_circle",
    ];

    /// <summary>What a player has written stays as it is.</summary>
    public static string Description(IGuildInfo guild) =>
        Array.Find(Mottos, key => NLocalization.Get(key, fromDefaultLocale: true) == guild.Description) is { } motto
            ? NLocalization.Get(motto)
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

    public static string Seats(int members) => Share(members, GuildsModel.GuildSettings.MaxNumberOfMemberPerGuild);
}
