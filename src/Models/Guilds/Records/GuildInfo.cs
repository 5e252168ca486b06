using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>The client's data about a guild.</summary>
public sealed class GuildInfo : IGuildInfo
{
    public string Name { get; set; } = "";
    public string Description { get; set; } = "";
    public string Tag { get; set; } = "";
    public GuildEmblem Emblem { get; set; } = GuildEmblem.DefaultEmblem;
    public ClanType Type { get; set; }
    public string CountryCode { get; set; } = "";
    public int MembersCount { get; set; }
    public int PreviousGlobalPosition { get; set; }
    public int PreviousLocalPosition { get; set; }
    public GuildInfoAdditionalData? Additional { get; set; }
    public int MinimumLevelToJoin { get; set; }
    public int CardsDonated { get; set; }
    public int BattlesPlayed { get; set; }
    public ClanChestInfo? LastChestInfo { get; set; }
    public long FounderId { get; set; }

    public bool IsFull => MembersCount >= GuildsModel.GuildSettings.MaxNumberOfMemberPerGuild;

    public ClanMemberInfo? GetClanMemberInfo(long memberId)
    {
        // This loop avoids the allocation of a closure, because badges call the method very often.
        for (var i = 0; i < Additional?.GuildMembers.Count; i++)
        {
            if (Additional.GuildMembers[i].userId == memberId)
                return Additional.GuildMembers[i];
        }
        return null;
    }

    /// <summary>Copies all values that the guild's leaders can edit.</summary>
    public void CopyProfileFrom(IGuildInfo other)
    {
        Name = other.Name;
        Description = other.Description;
        Emblem = other.Emblem;
        MinimumLevelToJoin = other.MinimumLevelToJoin;
        CountryCode = other.CountryCode;
        Type = other.Type;
    }
}
