using System.Text.Json.Serialization;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>
/// A player's data about guilds. The times of requests and donations are stored here and not in the guild, so that changing
/// guilds does not reset the limits.
/// </summary>
[StoredAs("GuildAffairs")]
internal sealed class GuildAffairs
{
    [JsonPropertyName("Invitations")] public List<Invitation> Invitations = [];

    /// <summary>The open applications, and refusals that the player has not seen yet. The key is the guild's tag.</summary>
    [JsonPropertyName("Applications")]
    public Dictionary<string, UserClanJoinRequestInfo.ClanJoinRequestState> Applications = [];

    [JsonPropertyName("Bookmarks")] public List<string> Bookmarks = [];

    [JsonPropertyName("LastCardRequest")] public long LastCardRequest;
    [JsonPropertyName("DonationDay")] public long DonationDay;
    [JsonPropertyName("DonationPoints")] public int DonationPoints;

    /// <summary>
    /// Identifies the address of a member or an applicant, see <see cref="ChatRooms.OriginOf(System.Net.IPAddress?)"/>.
    /// </summary>
    [JsonPropertyName("Origin")] public string Origin = "";

    /// <summary>The player's contribution to the last guild that he left.</summary>
    [JsonPropertyName("FormerEffort")] public UserClanEffort? FormerEffort;

    /// <summary>The name, avatar and level that were last sent to the other members.</summary>
    [JsonPropertyName("KnownAs")] public Appearance? KnownAs;

    public static GuildAffairs Of(Player player) => player.Record<GuildAffairs>();

    /// <summary>Players without a guild don't need an origin, so it is not stored for them.</summary>
    public static void NoteAddress(Player player, System.Net.IPAddress? address)
    {
        if (!string.IsNullOrEmpty(player.Info.clanTag))
            Of(player).Origin = player.Transaction.Feature<ChatRooms>().OriginOf(address);
    }

    public int DonationPointsAt(long now) => DonationDay == UnixTime.StartOfDay(now) ? DonationPoints : 0;

    public sealed record Invitation(
        [property: JsonPropertyName("Tag")] string Tag,
        [property: JsonPropertyName("Inviter")] long Inviter,
        [property: JsonPropertyName("Moment")] long Moment);

    public sealed record Appearance(
        [property: JsonPropertyName("Name")] string? Name,
        [property: JsonPropertyName("Avatar")] int Avatar,
        [property: JsonPropertyName("Level")] int Level)
    {
        public static Appearance Of(Player player) => new(player.Info.name, player.Info.avatarId, player.Info.level);
    }
}
