using System.Globalization;

namespace Gloamcraft.Client;

public abstract partial class AnalyticsZlTracker
{
    [Shell] public static void TrackLanguageChanged(string language) => Track(7007, GameEventType, "language", language);

    /// <summary>How good the datagram link was during a battle.</summary>
    [Shell]
    public static void BattleConnectionStats(string battleId)
    {
    }

    [Shell]
    public static void Timer(string name, double milliseconds) =>
        Track(6102, PerformanceEventType, "name", name, "time", milliseconds.ToString("0.00", CultureInfo.InvariantCulture));
}
