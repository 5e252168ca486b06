using Gloamcraft.Battle;

namespace Gloamcraft.Server;

/// <summary>The gold and experience that a VIP earns on top.</summary>
internal sealed class VipBonus : Feature, IListener<LoggingIn>
{
    public static int GoldOnTop(Player player, int gold) => (int)(gold * (SettingsFor(player)?.VipGoldBonusPercentage ?? 0));

    /// <summary>No client adds it for itself, so it waits for the next login.</summary>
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
        /// <summary>Small upgrades earn halves.</summary>
        public double Experience;
    }
}
