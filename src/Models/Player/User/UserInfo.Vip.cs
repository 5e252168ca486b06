using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

public partial class UserInfo
{
    public bool IsVip { get; set; }
    public ServerTime VipExpiresAt { get; private set; }
    public ServerTime MemberSince { get; private set; }

    /// <summary>The additional gold that the membership has earned so far.</summary>
    public int ExtraVipGold { get; private set; }
    public int ExtraVipXP { get; private set; }

    /// <summary>The slot of the membership pack that was bought last.</summary>
    public int VIPLevel { get; private set; }

    public bool VIPIsAboutToExpire => IsVip && IsConnected && DaysSinceVipEnd > -VipSettings.ExpiresWarningInDays;

    /// <summary>True if the membership ended recently enough for a renewal offer.</summary>
    public bool VIPExpired => !IsVip && IsConnected && DaysSinceVipEnd < VipSettings.RenewOptionInDays;

    public bool ShowVipMemberSince => IsVip || !IsConnected || DaysSinceVipEnd <= VipSettings.ExtraDaysToKeepMemberSince;
    public bool HasVipInfo => IsVip || VIPExpired;

    private static bool IsConnected => SessionZl.GameworldServer.IsConnected;
    private static Battle.VipSettings VipSettings => Game.Settings.VipSettings!;
    private double DaysSinceVipEnd => (double)Game.Clock.GetTimeSince(VipExpiresAt) / TimeUtils.MilisecondsInDay;

    /// <summary>For testing only.</summary>
    public void ReduceVipExpiry(long milliseconds)
    {
        VipExpiresAt = (long)VipExpiresAt - milliseconds;
        IsVip = Game.Clock.GetTimeTo(VipExpiresAt) > 0;
        Dispatch(VipModel.VIPStateUpdate);
    }

    internal void UpdateVipInfo(VipInfo vip)
    {
        IsVip = vip.isActive && VipSettings.Enabled;
        MemberSince = vip.memberSince;
        VIPLevel = vip.lastPackSlot;
        VipExpiresAt = vip.expiresAt;
        ExtraVipGold = vip.goldSurplus;
        ExtraVipXP = vip.xpSurplus;
    }

    internal void CheckVipExpiry()
    {
        if (!IsVip || Game.Clock.GetTimeTo(VipExpiresAt) >= 0)
            return;
        IsVip = false;
        Dispatch(VipModel.VIPStateUpdate);
    }
}
