using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>How long a player is a VIP.</summary>
[StoredAs("VipMembership")]
internal sealed class VipMembership : Feature
{
    /// <summary>
    /// Extends the membership. If it ended only a few days ago, the date since when the player is a member stays.
    /// </summary>
    public static void Prolong(Player player, VipOfferInfo pack)
    {
        var vip = player.State.vipInfo ??= new VipInfo();
        var grace = (player.Transaction.Mechanics.VipSettings?.ExtraDaysToKeepMemberSince ?? 0) * UnixTime.Day;
        if (player.Now > vip.expiresAt + grace)
            vip.memberSince = player.Now;
        vip.expiresAt = Math.Max(vip.expiresAt, player.Now) + pack.durationDays * UnixTime.Day;
        vip.isActive = true;
        vip.lastPackSlot = pack.id;
    }

    public override long CatchUp(Player player)
    {
        player.State.vipInfo?.isActive = player.IsVip;
        return player.IsVip ? player.State.vipInfo!.expiresAt : Never;
    }
}
