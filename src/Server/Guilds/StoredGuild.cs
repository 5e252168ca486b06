using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>A guild as it is kept, by its tag. It names its players by id; how they look stands with them.</summary>
internal sealed class StoredGuild
{
    public ClanInfo Info = new();
    public List<ClanMemberInfo> Members = [];
    public List<JoinRequestInfo> Applications = [];

    /// <summary>Need an invitation to come back.</summary>
    public List<long> Removed = [];

    /// <summary>
    /// The last one of each member, also when it is filled or expired: its maker may not have seen the gifts yet.
    /// </summary>
    public List<CardRequestInfo> CardRequests = [];
    public int LastCardRequestId;

    /// <summary>The one that runs or is to come.</summary>
    public ClanChestInfo Chest = new();
}
