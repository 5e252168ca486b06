using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>What all screens of guilds say in the same way.</summary>
public static class GuildTexts
{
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
