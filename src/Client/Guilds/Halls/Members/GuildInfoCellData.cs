using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

public enum GuildInfoCellDataType
{
    /// <summary>Above the applications.</summary>
    Header,

    /// <summary>Above the members; after applications it is the expanded one.</summary>
    HeaderSort,
    HeaderExpandSort,
    RegularMember,

    /// <summary>Any member, as a leader or co-leader sees the row.</summary>
    LeaderOrColeader,
    Request,
    Invite,
}

public enum GuildInfoSortType
{
    Donations,
    Victories,
    Level,
}

/// <summary>A row on the page of a guild's members.</summary>
/// <param name="Number">A member's place in the present order, from 1.</param>
public sealed record GuildInfoCellData(
    GuildInfoCellDataType Type, ClanMemberInfo? MemberInfo = null, int Number = 0, JoinRequestInfo? JoinRequest = null);
