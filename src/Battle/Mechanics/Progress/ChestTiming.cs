using ChestInfo = Gloamcraft.Protocol.ChestInfo;

namespace Gloamcraft.Battle;

/// <summary>
/// How long a chest takes to open, and the price in gems for opening it early. Client and server must compute exactly the
/// same price.
/// </summary>
public static class ChestTiming
{
    /// <summary>The time until the chest opens, including the margin.</summary>
    public static TimeSpan OpeningDuration(this SettingsProvider settings, ChestType type, bool isVip)
    {
        var content = settings.GetChestContentSettings(type)!;
        float seconds = content.OpeningDurationMinutes * TimeUtils.SecondsInMinute + content.OpeningMarginInSeconds;
        return TimeSpan.FromSeconds(isVip ? seconds * settings.VipSettings!.VipChestDurationDecreasePercentage : seconds);
    }

    /// <summary>A newly won chest is closed, or ready immediately if its opening time is zero.</summary>
    public static ChestInfo.ChestState StateWhenWon(this SettingsProvider settings, ChestType type) =>
        settings.OpeningDuration(type, isVip: false) > TimeSpan.Zero
            ? ChestInfo.ChestState.ClosedChest
            : ChestInfo.ChestState.ReadyChest;

    /// <summary>
    /// The extra opening time in milliseconds. The server's response to starting a chest gives an end time without this
    /// margin.
    /// </summary>
    public static long OpeningMargin(this SettingsProvider settings, ChestType type) =>
        (long)settings.GetChestContentSettings(type)!.OpeningMarginInSeconds * TimeUtils.MilisecondsInSecond;

    /// <summary>Negative when the time is over. For a chest that is not opening it is the whole duration.</summary>
    public static TimeSpan TimeLeft(this SettingsProvider settings, ChestInfo chest, bool isVip, long now) =>
        chest.state == ChestInfo.ChestState.OpeningChest
            ? TimeUtils.TimeSpanBetweenEpochs(chest.openingAt, now)
            : settings.OpeningDuration(chest.type, isVip);

    public static int PriceInGems(this SettingsProvider settings, ChestInfo chest, bool isVip, long now)
    {
        var chests = settings.ChestSettings!;
        var left = settings.TimeLeft(chest, isVip, now);
        return chest.state == ChestInfo.ChestState.ReadyChest || left.TotalSeconds <= chests.FreeOpeningMarginSeconds
            ? 0
            : (int)MathF.Ceiling((float)left.TotalMinutes * chests.MinutesToGemsCoefficient);
    }
}
