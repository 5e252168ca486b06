using System.Linq;

namespace Gloamcraft.Models;

// Events about the quality of the server connections.
public abstract partial class AnalyticsZlTracker
{
    /// <summary>
    /// Reports the quality of the UDP connection during a battle. Exceptions are caught, so that they cannot disturb the end
    /// of the battle.
    /// </summary>
    public static void BattleConnectionStats(string battleId)
    {
        try
        {
            if (UdpSession.Instance.ConnStats is { } stats)
                BattleConnectionStats(battleId, stats);
        }
        catch (Exception error)
        {
            NLog.FatalError("Exception tracking battle ended", error);
        }
    }

    public static void BattleConnectionStats(string battleId, ConnectionStats stats)
    {
        foreach (var bucket in stats.LatencyStats.Append(stats.GlobalLatencyStats).Where(bucket => bucket.SampleSize > 0))
        {
            TrackLink(
                6201, battleId, Fraction("aggrLimit", bucket.UpperLimit, TwoPlaces), Fraction("min", bucket.Min, TwoPlaces),
                Fraction("max", bucket.Max, TwoPlaces), Fraction("avg", bucket.Mean, TwoPlaces),
                Fraction("stddev", bucket.StdDev, TwoPlaces), Number("count", bucket.SampleSize));
        }
        if (stats.PacketsSent > 0)
        {
            TrackLink(
                6202, battleId, Fraction("droppedPackages", stats.PackageDrop, ThreePlaces), Number("count", stats.PacketsSent));
        }
        TrackLink(6207, battleId, Fraction("connectionLostCnt", stats.ConnectionLostCnt, ThreePlaces));
    }

    public static void DownloadSpeed(string name, float totalSize, float elapsed) => TrackIfEnabled(
        6203, NetworkEventType, new("name", name), Fraction("totalSize", totalSize, ThreePlaces),
        Fraction("elapsed", elapsed, ThreePlaces));

    public static void DownloadProgress(string status)
    {
        if (!AnalyticsEnabled)
            return;
        EngineLog.Info("Progress tracking " + status);
        Track(6204, NetworkEventType, "status", status);
    }

    public static void PatchingEfficiency(int version, int downloaded, int patched, int unchanged, long size) => TrackIfEnabled(
        6205, NetworkEventType, Number("version", version), Number("downloaded", downloaded), Number("patched", patched),
        Number("unchanged", unchanged), Number("size", size));

    /// <param name="sessionId">The type id of the server.</param>
    public static void ConnectionIssuesPerScene(
        string scene, int sessionId, int connectFailed, int connectTimeout, int dnsFailed, int sendFailed) => TrackIfEnabled(
        6206, NetworkEventType, new("scene", scene), Number("sessionId", sessionId), Number("connectFailed", connectFailed),
        Number("connectTimeout", connectTimeout), Number("dnsFailed", dnsFailed), Number("sendFailed", sendFailed));

    private static void TrackLink(int eventId, string battleId, params ReadOnlySpan<EventParam> figures) => TrackIfEnabled(
        eventId, NetworkEventType,
        [
            BattleId(battleId), .. figures, Name("internetReachability", Services.Network.Reachability),
            new("locationCode", AppSettings.Instance.LocationCode ?? "XX"), new("sessionID", SessionZl.GameworldServer.SessionID),
        ]);
}
