using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>What a player has to do with guilds. The limits stand here, so that no change of guild resets them.</summary>
internal sealed class GuildAffairs
{
    public List<Invitation> Invitations = [];

    /// <summary>By tag: those that are open, and the refusals that the player has not seen.</summary>
    public Dictionary<string, UserClanJoinRequestInfo.ClanJoinRequestState> Applications = [];
    public List<string> Bookmarks = [];

    public long LastCardRequest;
    public long DonationDay;
    public int DonationPoints;

    /// <summary>What the player had done for the guild that was left last.</summary>
    public UserClanEffort? FormerEffort;

    /// <summary>What the other members were last told of the player.</summary>
    public Appearance? KnownAs;

    public static GuildAffairs Of(Player player) => player.Record<GuildAffairs>();

    public int DonationPointsAt(long now) => DonationDay == UnixTime.StartOfDay(now) ? DonationPoints : 0;

    public sealed record Invitation(string Tag, long Inviter, long Moment);

    public sealed record Appearance(string? Name, int Avatar, int Level)
    {
        public static Appearance Of(Player player) => new(player.Info.name, player.Info.avatarId, player.Info.level);
    }
}
