using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>A player's public data. It is cached and shared, so never change it.</summary>
internal sealed class PublicProfile(UserInfo info, GuildAffairs affairs)
{
    public UserInfo Info => info;

    /// <summary>The data for lists, without the deck.</summary>
    public UserInfo Profile => field ??= Guild.Profile(info);

    public int DonationPointsAt(long now) => affairs.DonationPointsAt(now);
}
