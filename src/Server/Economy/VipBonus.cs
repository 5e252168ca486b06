using System.Text.Json.Serialization;
using Gloamcraft.Battle;

namespace Gloamcraft.Server;

/// <summary>The additional gold and experience that a VIP earns.</summary>
[StoredAs("VipBonus")]
internal sealed class VipBonus : Feature, IListener<LoggingIn>
{
    public static int GoldOnTop(Player player, int gold) => (int)(gold * (SettingsFor(player)?.VipGoldBonusPercentage ?? 0));

    /// <summary>
    /// Keeps the bonus until the next login. Clients don't add it themselves, so the level would differ from theirs.
    /// </summary>
    public static void AddPendingExperience(Player player, int earned)
    {
        if (SettingsFor(player) is { } settings)
            player.Record<PendingExperience>().Amount += earned * settings.VipXpBonusPercentage;
    }

    public void Handle(LoggingIn login)
    {
        var player = login.Player;
        var pending = player.Record<PendingExperience>();
        var whole = (int)pending.Amount;
        if (whole == 0)
            return;
        pending.Amount -= whole;
        player.State.vipInfo!.xpSurplus += whole;
        player.AddExperience(whole);
    }

    private static VipSettings? SettingsFor(Player player) => player.IsVip ? player.Transaction.Mechanics.VipSettings : null;

    [StoredAs("VipBonus.HeldBack")]
    private sealed class PendingExperience
    {
        /// <summary>Not an integer, because the bonus on a small upgrade can be half a point.</summary>
        [JsonPropertyName("Experience")] public double Amount;
    }
}
