using System.Text.Json.Serialization;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>
/// A guild as it is stored, by its tag. It contains only the ids of its players. Their names and levels are stored with the
/// players.
/// </summary>
[StoredAs("StoredGuild")]
internal sealed class GuildRecord
{
    [JsonPropertyName("Info")] public ClanInfo Info = new();
    [JsonPropertyName("Members")] public List<ClanMemberInfo> Members = [];
    [JsonPropertyName("Applications")] public List<JoinRequestInfo> Applications = [];

    /// <summary>Players who were removed from the guild. They need an invitation to return.</summary>
    [JsonPropertyName("Removed")] public List<long> Removed = [];

    /// <summary>
    /// Each member's last request. It stays here when it is filled or expired, because the member may not have seen the donations
    /// yet.
    /// </summary>
    [JsonPropertyName("CardRequests")] public List<CardRequestInfo> CardRequests = [];
    [JsonPropertyName("LastCardRequestId")] public int LastCardRequestId;

    /// <summary>This week's chest.</summary>
    [JsonPropertyName("Chest")] public ClanChestInfo Chest = new();
}
