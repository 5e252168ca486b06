using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

public static class GuildInfoUtil
{
    public static GuildInfo FromProto(ClanInfo clan) => new()
    {
        Tag = clan.tag ?? "",
        Name = clan.name ?? "",
        Description = clan.description ?? "",
        Emblem = clan.badgeId,
        Type = clan.type,
        CountryCode = clan.countryCode ?? "",
        MinimumLevelToJoin = clan.requiredLevel,
        MembersCount = clan.membersCount,
        PreviousGlobalPosition = clan.previousGlobalPosition,
        PreviousLocalPosition = clan.previousLocalPosition,
        CardsDonated = clan.cardsDonated,
        BattlesPlayed = clan.battlesPlayed,
        LastChestInfo = clan.lastChestInfo,
        FounderId = clan.founderId,
    };

    public static GuildInfo FromProto(FullClanInfo full)
    {
        var guild = FromProto(full.clan!);
        guild.Additional = new GuildInfoAdditionalData(full);
        return guild;
    }

    /// <summary>The last chest and the founder are not included.</summary>
    public static ClanInfo ToProto(this IGuildInfo guild) => new()
    {
        tag = guild.Tag,
        name = guild.Name,
        description = guild.Description,
        badgeId = guild.Emblem.Id,
        type = guild.Type,
        countryCode = guild.CountryCode,
        requiredLevel = guild.MinimumLevelToJoin,
        membersCount = guild.MembersCount,
        previousGlobalPosition = guild.PreviousGlobalPosition,
        previousLocalPosition = guild.PreviousLocalPosition,
        cardsDonated = guild.CardsDonated,
        battlesPlayed = guild.BattlesPlayed,
    };

    /// <summary>Returns a copy for an input form, without members and chests.</summary>
    public static GuildInfo GetModifiableCopy(this IGuildInfo guild)
    {
        var copy = FromProto(guild.ToProto());
        copy.FounderId = guild.FounderId;
        return copy;
    }

    /// <summary>Describes the guild for the log.</summary>
    public static string ToPrettyString(this IGuildInfo guild) =>
        $"Name: {guild.Name}\nDescription: {guild.Description}\nEmblem Id: {guild.Emblem.Id}\n"
        + $"Min Level: {guild.MinimumLevelToJoin}\nLocation: {guild.CountryCode}\nType: {guild.Type}\n";
}
