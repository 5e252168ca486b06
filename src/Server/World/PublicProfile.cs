using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>What others may know of a player. It is kept and shared: never change it.</summary>
internal sealed class PublicProfile(UserInfo info, GuildAffairs affairs)
{
    public UserInfo Info => info;

    /// <summary>As it stands in a list: without the deck.</summary>
    public UserInfo Profile => field ??= Guild.Profile(info);

    public int DonationPointsAt(long now) => affairs.DonationPointsAt(now);
}
