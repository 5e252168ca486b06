using Gloamcraft.Battle;

namespace Gloamcraft.Server;

/// <summary>The additional gold and experience that a VIP earns.</summary>
internal sealed class VipBonus : Feature, IListener<LoggingIn>
{
    public static int GoldOnTop(Player player, int gold) => (int)(gold * (SettingsFor(player)?.VipGoldBonusPercentage ?? 0));

    /// <summary>
    /// Keeps the bonus until the next login. Clients don't add it themselves, so the level would differ from theirs.
    /// </summary>
    public static void HoldBackExperience(Player player, int earned)
    {
        if (SettingsFor(player) is { } settings)
            player.Record<HeldBack>().Experience += earned * settings.VipXpBonusPercentage;
    }

    public void Hear(LoggingIn login)
    {
        var (player, held) = (login.Player, login.Player.Record<HeldBack>());
        var whole = (int)held.Experience;
        if (whole == 0)
            return;
        held.Experience -= whole;
        player.State.vipInfo!.xpSurplus += whole;
        player.AddExperience(whole);
    }

    private static VipSettings? SettingsFor(Player player) => player.IsVip ? player.Transaction.Mechanics.VipSettings : null;

    private sealed class HeldBack
    {
        /// <summary>Not an integer, because the bonus on a small upgrade can be half a point.</summary>
        public double Experience;
    }
}
