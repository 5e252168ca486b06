using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>The states of a guild chest over time.</summary>
public enum GuildChestPhase
{
    Teasing,
    Active,
    Ended,
}

/// <summary>The display data of the guild chest for the widget and the popup.</summary>
public static class GuildChestView
{
    public static bool HasPassed(long moment) => moment <= Game.Clock.CurrentTime;

    public static string TimeUntil(long moment) =>
        TimeUtilsZl.GetRemainingTime(TimeUtils.TimeSpanBetweenEpochs(moment, Game.Clock.CurrentTime));

    public static GuildChestPhase PhaseOf(ClanChestInfo chest) =>
        HasPassed(chest.endTime) ? GuildChestPhase.Ended
        : HasPassed(chest.startTime) ? GuildChestPhase.Active
        : GuildChestPhase.Teasing;

    public static string Sprite(bool holdsSomething) => holdsSomething ? "ui_guilds_guilds_chest_image" : "ui_guilds_chest_empty";

    /// <summary>The text on the progress bar for the next level.</summary>
    public static string Progress(VictoryPoints points) => points.AdditionalVictoryPoints == points.MaxPointsForCurrentLevel
        ? NLocalization.Get("guild_chest_widget_full")
        : GuildTexts.Share(points.AdditionalVictoryPoints, points.MaxPointsForCurrentLevel);
}
