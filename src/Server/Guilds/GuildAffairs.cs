using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>
/// A player's data about guilds. The times of requests and donations are stored here and not in the guild, so that changing
/// guilds does not reset the limits.
/// </summary>
internal sealed class GuildAffairs
{
    public List<Invitation> Invitations = [];

    /// <summary>The open applications, and refusals that the player has not seen yet. The key is the guild's tag.</summary>
    public Dictionary<string, UserClanJoinRequestInfo.ClanJoinRequestState> Applications = [];
    public List<string> Bookmarks = [];

    public long LastCardRequest;
    public long DonationDay;
    public int DonationPoints;

    /// <summary>The player's contribution to the last guild that he left.</summary>
    public UserClanEffort? FormerEffort;

    /// <summary>The name, avatar and level that were last sent to the other members.</summary>
    public Appearance? KnownAs;

    public static GuildAffairs Of(Player player) => player.Record<GuildAffairs>();

    public int DonationPointsAt(long now) => DonationDay == UnixTime.StartOfDay(now) ? DonationPoints : 0;

    public sealed record Invitation(string Tag, long Inviter, long Moment);

    public sealed record Appearance(string? Name, int Avatar, int Level)
    {
        public static Appearance Of(Player player) => new(player.Info.name, player.Info.avatarId, player.Info.level);
    }
}
