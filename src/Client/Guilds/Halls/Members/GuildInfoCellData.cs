using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

public enum GuildInfoCellDataType
{
    /// <summary>The heading above the applications.</summary>
    Header,

    /// <summary>The heading above the members. If there are applications above it, it is the expanded version.</summary>
    HeaderSort,
    HeaderExpandSort,
    RegularMember,

    /// <summary>The row of a member as seen by a leader or co-leader.</summary>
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
/// <param name="Number">The position of the member in the current order, starting with 1.</param>
public sealed record GuildInfoCellData(
    GuildInfoCellDataType Type, ClanMemberInfo? MemberInfo = null, int Number = 0, JoinRequestInfo? JoinRequest = null);
