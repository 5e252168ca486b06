using ChestInfo = Gloamcraft.Protocol.ChestInfo;

namespace Gloamcraft.Battle;

/// <summary>How long a chest takes to open, and what it costs not to wait. Client and server must agree to the gem.</summary>
public static class ChestTiming
{
    /// <summary>With the margin.</summary>
    public static TimeSpan OpeningDuration(this SettingsProvider settings, ChestType type, bool isVip)
    {
        var content = settings.GetChestContentSettings(type)!;
        float seconds = content.OpeningDurationMinutes * TimeUtils.SecondsInMinute + content.OpeningMarginInSeconds;
        return TimeSpan.FromSeconds(isVip ? seconds * settings.VipSettings!.VipChestDurationDecreasePercentage : seconds);
    }

    /// <summary>A won chest is closed, unless there is nothing to wait for.</summary>
    public static ChestInfo.ChestState StateWhenWon(this SettingsProvider settings, ChestType type) =>
        settings.OpeningDuration(type, isVip: false) > TimeSpan.Zero
            ? ChestInfo.ChestState.ClosedChest
            : ChestInfo.ChestState.ReadyChest;

    /// <summary>In milliseconds. The answer to a start names the end without it.</summary>
    public static long OpeningMargin(this SettingsProvider settings, ChestType type) =>
        (long)settings.GetChestContentSettings(type)!.OpeningMarginInSeconds * TimeUtils.MilisecondsInSecond;

    /// <summary>Negative once it is over; the whole duration for a chest that is not opening.</summary>
    public static TimeSpan TimeLeft(this SettingsProvider settings, ChestInfo chest, bool isVip, long now) =>
        chest.state == ChestInfo.ChestState.OpeningChest
            ? TimeUtils.TimeSpanBetweenEpochs(chest.openingAt, now)
            : settings.OpeningDuration(chest.type, isVip);

    public static int PriceInGems(this SettingsProvider settings, ChestInfo chest, bool isVip, long now)
    {
        var (chests, left) = (settings.ChestSettings!, settings.TimeLeft(chest, isVip, now));
        return chest.state == ChestInfo.ChestState.ReadyChest || left.TotalSeconds <= chests.FreeOpeningMarginSeconds
            ? 0
            : (int)MathF.Ceiling((float)left.TotalMinutes * chests.MinutesToGemsCoefficient);
    }
}
