using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>A guild, for those who only read.</summary>
public interface IGuildInfo
{
    string Name { get; }
    string Description { get; }

    /// <summary>Names the guild in every request.</summary>
    string Tag { get; }
    GuildEmblem Emblem { get; }
    ClanType Type { get; }
    string CountryCode { get; }
    int MembersCount { get; }
    int PreviousGlobalPosition { get; }
    int PreviousLocalPosition { get; }

    /// <summary>None for a guild out of a list.</summary>
    GuildInfoAdditionalData? Additional { get; }
    int MinimumLevelToJoin { get; }
    int CardsDonated { get; }
    int BattlesPlayed { get; }

    /// <summary>The last chest that has ended.</summary>
    ClanChestInfo? LastChestInfo { get; }
    long FounderId { get; }
}
