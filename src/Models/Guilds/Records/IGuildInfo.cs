using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>A read-only view of a guild.</summary>
public interface IGuildInfo
{
    string Name { get; }
    string Description { get; }

    /// <summary>Identifies the guild in every request.</summary>
    string Tag { get; }
    GuildEmblem Emblem { get; }
    ClanType Type { get; }
    string CountryCode { get; }
    int MembersCount { get; }
    int PreviousGlobalPosition { get; }
    int PreviousLocalPosition { get; }

    /// <summary>Null for a guild from a list.</summary>
    GuildInfoAdditionalData? Additional { get; }
    int MinimumLevelToJoin { get; }
    int CardsDonated { get; }
    int BattlesPlayed { get; }

    /// <summary>The most recent chest that has ended.</summary>
    ClanChestInfo? LastChestInfo { get; }
    long FounderId { get; }
}
