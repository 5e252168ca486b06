using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>
/// A guild as it is stored, by its tag. It contains only the ids of its players. Their names and levels are stored with the
/// players.
/// </summary>
internal sealed class StoredGuild
{
    public ClanInfo Info = new();
    public List<ClanMemberInfo> Members = [];
    public List<JoinRequestInfo> Applications = [];

    /// <summary>Players who were removed from the guild. They need an invitation to return.</summary>
    public List<long> Removed = [];

    /// <summary>
    /// Each member's last request. It stays here when it is filled or expired, because the member may not have seen the donations
    /// yet.
    /// </summary>
    public List<CardRequestInfo> CardRequests = [];
    public int LastCardRequestId;

    /// <summary>This week's chest.</summary>
    public ClanChestInfo Chest = new();
}
