using System.Net;
using System.Net.Sockets;
using System.Threading;

namespace Gloamcraft.Framework;

/// <summary>A DNS request that is running.</summary>
public sealed class DnsResolveJob;

/// <summary>Resolves host names and caches the results for a limited time.</summary>
public static class DnsResolver
{
    private static readonly Dictionary<string, CachedDnsResult> CachedDnsResults = [];

    /// <summary>
    /// Calls back with the job, the addresses and whether there are any. For a cached result, the callback runs immediately,
    /// without a job, and null is returned. Otherwise it runs later on the main thread.
    /// </summary>
    public static DnsResolveJob? Resolve(string hostname, Action<DnsResolveJob?, IPAddress[]?, bool> callback)
    {
        if (FindCached(hostname) is { } known)
        {
            callback(null, known, true);
            return null;
        }
        var job = new DnsResolveJob();
        new Thread(() => Query(job, hostname, callback)) { IsBackground = true, Name = "DnsResolverThread" }.Start();
        return job;
    }

    public static void ClearCache()
    {
        lock (CachedDnsResults)
            CachedDnsResults.Clear();
    }

    /// <summary>
    /// Removes the host from the cache. It is called when no address has responded, because the server may have a new one.
    /// </summary>
    internal static void Forget(string hostname)
    {
        lock (CachedDnsResults)
            CachedDnsResults.Remove(hostname);
    }

    private static IPAddress[]? FindCached(string hostname)
    {
        lock (CachedDnsResults)
        {
            if (!CachedDnsResults.TryGetValue(hostname, out var known))
                return null;
            if ((NTime.UtcNow - known.ResolveTimestamp).TotalSeconds
                <= OptionalModulesSettings.Instance.DnsCacheTimeToLiveSeconds)
            {
                return known.IpAddresses;
            }

            CachedDnsResults.Remove(hostname);
            return null;
        }
    }

    private static void Query(DnsResolveJob job, string hostname, Action<DnsResolveJob?, IPAddress[]?, bool> callback)
    {
        IPAddress[] found = [];
        try
        {
            found = Dns.GetHostAddresses(hostname);
        }
        catch (Exception error) when (error is SocketException or ArgumentException)
        {
            EngineLog.Info($"The address of {hostname} was not found: {error.Message}");
        }
        if (found.Length > 0)
        {
            lock (CachedDnsResults)
                CachedDnsResults[hostname] = new CachedDnsResult(found, NTime.UtcNow);
        }
        MainThreadInvoker.Invoke(() => callback(job, found.Length > 0 ? found : null, found.Length > 0));
    }

    private sealed record CachedDnsResult(IPAddress[] IpAddresses, DateTime ResolveTimestamp);
}
