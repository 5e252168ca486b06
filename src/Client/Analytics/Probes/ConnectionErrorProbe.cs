namespace Gloamcraft.Client;

/// <summary>Reports the connection errors of each server since the last report.</summary>
public sealed class ConnectionErrorProbe
{
    private Dictionary<Session, SessionErrorInfo> reported = [];

    /// <summary>An error here must not stop the change of scene that causes the report.</summary>
    public void Report(string scene)
    {
        try
        {
            ReportChanges(scene);
        }
        catch (Exception error)
        {
            EngineLog.Error("Error tracking communicator error events - " + error.Message);
        }
    }

    private void ReportChanges(string scene)
    {
        var current = new Dictionary<Session, SessionErrorInfo>();
        foreach (var (key, session) in Session.Instance)
        {
            current[session] = Read(key, session);
            reported.TryAdd(session, new SessionErrorInfo(key));
        }
        // Sessions that were ended by a logout are included one last time.
        foreach (var (session, before) in reported)
        {
            if (!current.TryGetValue(session, out var now))
                now = Read(before.SessionId, session);
            if (now != before)
            {
                AnalyticsZlTracker.ConnectionIssuesPerScene(
                    scene, now.SessionId, now.Failed - before.Failed, now.TimedOut - before.TimedOut,
                    now.DnsFailed - before.DnsFailed, now.SendFailed - before.SendFailed);
            }
        }
        reported = current;
    }

    private static SessionErrorInfo Read(int key, Session session)
    {
        var line = session.Communicator;
        return new(
            key, line.ConnectionFailureCount, line.ConnectionTimedOutCount, line.DnsResolveFailedCount, line.SendFailedCount);
    }

    private readonly record struct SessionErrorInfo(
        int SessionId, int Failed = 0, int TimedOut = 0, int DnsFailed = 0, int SendFailed = 0);
}
