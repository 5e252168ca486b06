using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

public static class VIPCommands
{
    private static List<VipOfferInfo> Offers => VipModel.Instance.Offers;

    [ExecutableCommand]
    public static string ListVIPOffers() =>
        Offers.Count == 0 ? "No offers!"
            : string.Concat(Offers.Select(offer => $"{offer.durationDays} days for only {offer.priceGems} gems!\n"));

    [ExecutableCommand]
    public static void BuyVIPOffer(int id)
    {
        if (Offers.ElementAtOrDefault(id) is { } offer)
            VipModel.Instance.BuyVip(offer);
    }

    /// <summary>Shows a membership of ten seconds. The server is not informed.</summary>
    [ExecutableCommand]
    public static void PlayVipAnimation() =>
        UserModel.Instance.VIPBought(new VipInfo { isActive = true, lastPackSlot = 0, expiresAt = TestTime.FromNow(10_000) });

    [ExecutableCommand]
    public static void ReduceVipxpiryDays(int days) => Shorten(TimeSpan.FromDays(days));

    public static void ReduceVipxpiryHours(int hours) => Shorten(TimeSpan.FromHours(hours));

    [ExecutableCommand]
    public static void ReduceVipxpiryMinutes(int minutes) => Shorten(TimeSpan.FromMinutes(minutes));

    private static void Shorten(TimeSpan cut)
    {
        var milliseconds = (long)cut.TotalMilliseconds;
        Cheats.Grant(new() { reduceVipExpiry = milliseconds }, _ => UserModel.Instance.UserInfo.ReduceVipExpiry(milliseconds));
    }
}
